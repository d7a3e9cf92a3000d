#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "protocol/messages/SaveRecord.h"

namespace Game::Data {

/// What this device and the server have told each other of a player's record, and so whose is the newer. Nobody notes a
/// change: a record that was changed is one that the server was never told. What the server was last known to hold, and
/// what the player's record has been before, outlast the run: a server that falls back to that has nothing new. Whoever
/// means to give a player an earlier record back changes a value in it.
class RecordExchange {
public:
    /// To be called at each login. Only what is asked from then on is answered.
    void Begin(int64_t player);
    /// What was asked on the link before gets no answer.
    void OnNewLink() { unanswered_.clear(); }

    void NoteRead() { unanswered_.push_back(kRead); }
    void NotePush(const cspb::SyncData& record);
    bool AwaitsAnswer() const { return !unanswered_.empty(); }
    bool AwaitsServerCopy() const { return !unanswered_.empty() && unanswered_.back() == kRead; }

    /// Whether the record holds nothing new for the server.
    bool IsOnServer(const cspb::SyncData& record) const;
    void NoteOnServer(const cspb::SyncData& record);

    enum class Answer {
        Known,  ///< It repeats what either side has told before.
        News,   ///< It comes from another device or from the server itself, and may take the place of the player's.
        Late,   ///< News, but the player has gone on since it was asked for.
    };
    /// An answer without a record says that the server holds none. `present` is the player's, if he has one yet.
    Answer Hear(const std::optional<cspb::SyncData>& answer, const std::optional<cspb::SyncData>& present);
    /// An unreadable answer does not tell what the server holds, which may be another device's progress.
    void NoteUnreadableAnswer() { EndOldestRequest(); }

private:
    /// Stands among the fingerprints of the pushes.
    static constexpr const char* kRead = "";

    /// Whether the next answer should be to a read.
    bool IsReadDue() const { return !unanswered_.empty() && unanswered_.front() == kRead; }
    void EndOldestRequest();
    void ContinueLineage(const std::string& fingerprint) const;

    int64_t player_ = 0;
    /// The requests that wait for an answer, in their order. Some answers never come, and some come twice.
    std::vector<std::string> unanswered_;
    /// The fingerprints of all records that went either way since the login, and of the player's before that.
    std::set<std::string> told_;
};

}  // namespace Game::Data
