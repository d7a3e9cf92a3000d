/*
 * Gives the states and the FSM a shared set of ids and event names. The ids must stay distinct,
 * since TBaseMoveState::Exit compares them to decide whether to forget the progress of a chase.
 */
#pragma once

#include <string_view>

/// The ids of the states of a unit, and the events of its `FSM`.
class StateConfig {
public:
    static constexpr int STATE_NONE = 0;
    static constexpr int STATE_STAND = 1;
    static constexpr int STATE_MOVE = 2;
    static constexpr int STATE_FOLLOW = 3;
    static constexpr int STATE_ATTACK = 4;
    static constexpr int STATE_HURT = 5;
    static constexpr int STATE_DIE = 6;
    static constexpr int STATE_WIN = 7;
    static constexpr int STATE_IDLE = 8;
    // Differs from STATE_FOLLOW although its state derives from FollowState, so a change between
    // the two resets approach_.
    static constexpr int PREWAR_BEHAVIOR_FOLLOW_STATE = 10;
    static constexpr int PREWAR_BEHAVIOR_FLY_TO_POS_STATE = 11;
    static constexpr int PREWAR_BEHAVIOR_FLASH_TO_POS_STATE = 12;
    static constexpr int PREWAR_BEHAVIOR_MOVETO_POS_STATE = 13;
    static constexpr int FAKE_WAR_IDLE = 14;
    static constexpr int FAKE_WAR_MOVE = 15;
    static constexpr int FAKE_WAR_ATTACK = 16;

    static constexpr std::string_view EVENT_FSM_STATE_COMPLETE = "EVENT_FSM_STATE_COMPLETE";
    static constexpr std::string_view EVENT_FSM_ATTACK_COMPLETE = "EVENT_FSM_ATTACK_COMPLETE";
    static constexpr std::string_view EVENT_FSM_ATTACK_CD_COMPLETE = "EVENT_FSM_ATTACK_CD_COMPLETE";
    // FollowState sends this when its target has died. PrewarBehaviorMoveToPosState also sends it
    // on arrival or when the unit has stalled.
    static constexpr std::string_view EVENT_FSM_TARGET_INVALID = "EVENT_FSM_TARGET_INVALID";
    // Sent when FollowState times out, or when IdleState has no valid target and its search finds
    // none.
    static constexpr std::string_view EVENT_FSM_FIND_NEW_TARGET = "EVENT_FSM_FIND_NEW_TARGET";
    /// The event's data is the `Ref<TActor>` of the target.
    static constexpr std::string_view EVENT_FSM_TARGET_IN_ATTACK_RANGE = "EVENT_FSM_TARGET_IN_ATTACK_RANGE";
    static constexpr std::string_view EVENT_FSM_FAKE_WAR = "EVENT_FSM_FAKE_WAR";
};
