/*
 * Judges whether a record from the server is a repeat, news, or news that comes too late, by
 * comparing SHA-256 fingerprints. `Begin` must come first: it sets the player and fills `told_`
 * with the fingerprints stored for him. Pushes and answers add to `told_`, and whatever is found
 * there is old. `unanswered_` is a queue of reads and pushes, against which `Hear` matches each
 * answer.
 */
#include "game/save/RecordExchange.h"

#include <algorithm>

#include "base/Digest.h"
#include "base/Strings.h"
#include "game/save/LocalCopy.h"
#include "game/save/SaveText.h"

namespace Game::Data {
namespace {

/// Without the idle tally and its start, which also change while the player does nothing.
std::string FingerprintOf(cspb::SyncData record) {
    // `record` is a copy, so the caller's record keeps these values.
    record.FakeWarResCount = record.FakeWarResEff = 0;
    record.FakeWarStartTimeStamp = 0;
    return Strings::ToHex(Digest::Sha256(AsBytes(SaveText::Write(record))));
}

/// How many fingerprints are kept: those of some days of play.
constexpr size_t kLongestLineage = 50;

}  // namespace

void RecordExchange::Begin(int64_t player) {
    player_ = player;
    unanswered_.clear();
    told_ = {LocalCopy::OnServer(player)};
    const std::string lineage = LocalCopy::Lineage(player);
    for (const std::string_view earlier : Strings::Split(lineage, ' ')) told_.emplace(earlier);
}

void RecordExchange::NotePush(const cspb::SyncData& record) {
    unanswered_.push_back(FingerprintOf(record));
    // A record that was told before still waits for its answer, but does not lengthen the lineage.
    if (told_.insert(unanswered_.back()).second) ContinueLineage(unanswered_.back());
}

void RecordExchange::ContinueLineage(const std::string& fingerprint) const {
    const std::string lineage = LocalCopy::Lineage(player_) + " " + fingerprint;
    // A fingerprint has 64 hex digits, which makes 65 characters with its space and 3250 for 50 of
    // them. The oldest are cut off at the front, and as all have the same length, the cut never
    // splits one.
    const size_t longest = kLongestLineage * (fingerprint.size() + 1);
    LocalCopy::SetLineage(player_,
                          std::string_view(lineage).substr(lineage.size() - std::min(lineage.size(), longest)));
}

bool RecordExchange::IsOnServer(const cspb::SyncData& record) const {
    return FingerprintOf(record) == LocalCopy::OnServer(player_);
}

void RecordExchange::NoteOnServer(const cspb::SyncData& record) {
    const std::string fingerprint = FingerprintOf(record);
    LocalCopy::SetOnServer(player_, fingerprint);
    told_.insert(fingerprint);
}

RecordExchange::Answer RecordExchange::Hear(const std::optional<cspb::SyncData>& answer,
                                            const std::optional<cspb::SyncData>& present) {
    // A player without a record has nothing that an earlier one could take from him, and now begins a new lineage.
    if (!present) {
        told_.clear();
        LocalCopy::SetLineage(player_, "");
    }
    if (!answer) {
        EndOldestRequest();
        LocalCopy::SetOnServer(player_, "");
        return Answer::Known;
    }
    const std::string heard = FingerprintOf(*answer);
    const std::string own = present ? FingerprintOf(*present) : "";
    // True if the player's record was never exchanged, so it holds changes that the server does
    // not know.
    const bool playerWentOn = present && !told_.contains(own);
    const bool isNew = told_.insert(heard).second;
    LocalCopy::SetOnServer(player_, heard);

    // The answer to a push also settles everything asked before it. If A, a read and B are
    // waiting, B empties the queue, while A removes only itself.
    const auto push = std::ranges::find(unanswered_, heard);
    if (push != unanswered_.end()) {
        unanswered_.erase(unanswered_.begin(), push + 1);
    } else if (isNew || IsReadDue()) {
        // A known record that matches no waiting push, while a push heads the queue, is taken for
        // a repeated answer and uses up no request.
        EndOldestRequest();
    }
    if (!isNew || heard == own) return Answer::Known;
    // A push that is still waiting was not covered by this answer, so the answer must not replace
    // what the player has sent since.
    const bool hasNewerPush = std::ranges::any_of(unanswered_, [](const auto& request) { return request != kRead; });
    if (playerWentOn || hasNewerPush) return Answer::Late;
    // The stored lineage starts again from the server's record, while `told_` keeps the older
    // fingerprints.
    LocalCopy::SetLineage(player_, heard);
    return Answer::News;
}

void RecordExchange::EndOldestRequest() {
    // Removes all reads, also those behind a push: a read, a push and a read become just the push.
    // Pushes are removed one at a time.
    if (IsReadDue()) {
        // One answer is as good as another to all that asked.
        std::erase(unanswered_, kRead);
    } else if (!unanswered_.empty()) {
        unanswered_.erase(unanswered_.begin());
    }
}

}  // namespace Game::Data
