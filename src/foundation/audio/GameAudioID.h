#pragma once

#include <map>

/// Names for ids of the audio table, and the latest play id of each sound.
class GameAudioID {
public:
    static constexpr int ui_panel_common_open = 1;
    static constexpr int ui_stage_success = 2;
    static constexpr int ui_stage_fail = 3;
    static constexpr int ui_button_click = 4;
    static constexpr int ui_toggle = 5;
    static constexpr int ui_button_receive = 6;
    static constexpr int ui_button_consume = 7;
    static constexpr int ui_button_battle = 8;
    static constexpr int ui_gear_complete = 9;
    static constexpr int ui_task_complete = 10;
    static constexpr int ui_toast_message = 11;
    static constexpr int ui_toast_error = 12;
    static constexpr int music_bg_main = 13;
    static constexpr int music_bg_stage = 14;
    static constexpr int music_bg_loading = 15;
    static constexpr int compound_succeend = 16;
    static constexpr int drag_to_bag = 17;
    static constexpr int drag_to_formation = 18;
    static constexpr int solider_cheer = 19;
    static constexpr int gold_in = 20;
    static constexpr int diamond_in = 21;

    /// Returns the latest play id of the sound, or `audioId` itself if there is none.
    static int GetMusicPlayId(int audioId);
    static void SetMusicPlayerId(int audioId, int playId);
    static void RemovePlayId(int audioId);
    /// The latest play ids, by audio id.
    static std::map<int, int>& GetAllMusic();
};
