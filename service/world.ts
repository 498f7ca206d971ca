import { companionState } from './companions/state.ts';
import type { CallsFor } from './frame/calls.ts';
import { giftState } from './gifts/state.ts';
import { createGround } from './ground.ts';
import { netbarState } from './home-netbar/state.ts';
import { mallState } from './mall/state.ts';
import { meState } from './me/state.ts';
import { messagingState } from './messaging/state.ts';
import { netbarOwnerState } from './netbar-owner/state.ts';
import { guildState } from './orders/guild-state.ts';
import { orderState } from './orders/state.ts';
import { widenPlayersCircle } from './people/circle.ts';
import type { Person } from './people/person.ts';
import { registrationState } from './registration/state.ts';
import { squareState } from './square/state.ts';
import { teamState } from './teams/state.ts';
import { tournamentState } from './tournaments/state.ts';
import { voiceRoomState } from './voice-rooms/state.ts';
import { incomeState } from './wallet/income-state.ts';
import { walletState } from './wallet/state.ts';
import { wechatState } from './wechat/state.ts';

/** All that the service remembers; a restart begins anew. */
export type World = ReturnType<typeof createWorld>;
export type Calls = CallsFor<Person>;

/**
 * Each area adds its state, filled with its sample data, and is handed all that stands above it.
 * It names that as `Ground & { tournaments: Tournaments }`: `World` is only known once all have been added.
 */
export function createWorld() {
  const { world } = buildOn(createGround())
    // One line an area, below those that it needs.
    .add(wechatState)
    .add(giftState)
    .add(messagingState)
    .add(companionState)
    .add(netbarState)
    .add(netbarOwnerState)
    .add(squareState)
    .add(tournamentState)
    .add(teamState)
    .add(registrationState)
    .add(orderState)
    .add(voiceRoomState)
    .add(meState)
    .add(walletState)
    .add(mallState)
    .add(incomeState)
    // Last: they add people who appear nowhere else.
    .add(guildState);
  widenPlayersCircle(world.people);
  return world;
}

function buildOn<Built extends object>(world: Built) {
  return {
    world,
    add<State extends object>(area: (world: Built) => State) {
      const state = area(world);
      const taken = Object.keys(state).find((name) => name in world);
      if (taken) throw new Error(`Two areas call their state "${taken}".`);
      return buildOn({ ...world, ...state });
    },
  };
}
