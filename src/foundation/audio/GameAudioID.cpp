/*
 * Keeps one process-wide map from audio ids to play ids: AudioMgr writes it in Play, reads it to
 * stop or pause a sound, and clears it in Initialize.
 */
#include "foundation/audio/GameAudioID.h"

#include "base/Immortal.h"

namespace {

Immortal<std::map<int, int>> gPlayRecords;

}  // namespace

int GameAudioID::GetMusicPlayId(int audioId) {
    const auto record = GetAllMusic().find(audioId);
    return record != GetAllMusic().end() ? record->second : audioId;
}

void GameAudioID::SetMusicPlayerId(int audioId, int playId) { GetAllMusic()[audioId] = playId; }

void GameAudioID::RemovePlayId(int audioId) { GetAllMusic().erase(audioId); }

std::map<int, int>& GameAudioID::GetAllMusic() { return *gPlayRecords; }
