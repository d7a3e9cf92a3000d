/*
 * Keeps the conversation list in memory and in the user's file in step, and tells the handler
 * about changes. Each change is made in the list first, then written to the file, and reported
 * last. The handler may log in as another user, which replaces both the list and the file, so
 * nothing here touches them after the report.
 */
#include "chat/ChatImplement.h"
#include "chat/ChatState.h"

namespace Qelt::Chat {
namespace {

// The conversation must be in the list, because the result of `Find` is dereferenced unchecked.
void SaveConversation(const std::string& channelID) {
    ThisLogin().sessionFile->SyncListToFile({channelID, *ThisLogin().sessionList.Find(channelID)});
}

void AddConversation(const std::string& channelID, SessionInfo entry) {
    // There is no file before the first login, so there is nothing to add to.
    if (!ThisLogin().sessionFile || channelID.empty()) return;
    if (!ThisLogin().sessionList.Add(channelID, std::move(entry))) return;
    SaveConversation(channelID);
    Raise(&IChatClientHandler::OnSessionListUpdate);
}

void SaveAndReportChanges(const std::vector<std::string>& channelIDs) {
    // Saves the whole batch before the single report.
    for (const std::string& channelID : channelIDs) SaveConversation(channelID);
    if (!channelIDs.empty()) Raise(&IChatClientHandler::OnSessionUpdate, channelIDs);
}

}  // namespace

void ChatImplement::InitSessionList(const std::string& userName) {
    // Must come first: `UpdateSession` reads through the `sessionFile` that this call creates.
    InitSessionFilePath(userName);
    UpdateSession();
}

void ChatImplement::InitSessionFilePath(const std::string& userName) {
    ThisLogin().sessionFile = std::make_unique<SessionFile>(gChat->savePath, userName);
}

void ChatImplement::UpdateSession() { ThisLogin().sessionList = ThisLogin().sessionFile->Replay(); }

const SessionList* ChatImplement::GetSessionList() {
    return ThisLogin().sessionFile ? &ThisLogin().sessionList : nullptr;
}

void ChatImplement::UpdateSessionList(const ChatMessage& message, bool receivedMessage) {
    // A conversation is filed under the other side: the sender of a received message, or the
    // recipient of a sent one.
    const std::string channelID = GetBareID(receivedMessage ? message.from : message.to).value_or("");
    SessionInfo* entry = ThisLogin().sessionList.Find(channelID);
    if (!entry) return AddConversation(channelID, SessionInfo::CreateSessionInfo(message, std::nullopt));
    // Archived messages can arrive after newer ones, so only a later time replaces the stored
    // message. With 2000 stored, 1500 and 2000 are ignored and 2001 is taken.
    if (entry->hasLatestMessage && entry->latestMessage.timeStamp >= message.timeStamp) return;
    entry->latestMessage = message;
    entry->hasLatestMessage = true;
    SaveAndReportChanges({channelID});
}

void ChatImplement::UpdateSessionList(const std::string& channelID) {
    // Adds an entry without a latest message. An existing entry needs no update here.
    AddConversation(channelID, SessionInfo::CreateSessionInfo(std::nullopt));
}

void ChatImplement::UpdateMetaInSessionInfo(const SessionMetas& sessionsToUpdate) {
    std::vector<std::string> changed;
    for (const auto& [channelID, meta] : sessionsToUpdate) {
        SessionInfo* entry = ThisLogin().sessionList.Find(channelID);
        if (!entry) continue;
        entry->meta = meta;
        changed.push_back(channelID);
    }
    SaveAndReportChanges(changed);
}

void ChatImplement::ClearLatestMessageInSession(const std::vector<std::string>& sessionIDs) {
    std::vector<std::string> changed;
    for (const std::string& channelID : sessionIDs) {
        SessionInfo* entry = ThisLogin().sessionList.Find(channelID);
        if (!entry) continue;
        // The old message stays in `latestMessage`, but the flag makes `UpdateSessionList` skip
        // its time check, so the next message is taken even if it is older.
        entry->hasLatestMessage = false;
        changed.push_back(channelID);
    }
    SaveAndReportChanges(changed);
}

void ChatImplement::DeleteSession(const std::vector<std::string>& channelIDs) {
    bool anyDeleted = false;
    for (const std::string& channelID : channelIDs) {
        if (!ThisLogin().sessionList.Remove(channelID)) continue;
        // The entry is already gone from the list, so the record holds only the id and the delete
        // flag.
        ThisLogin().sessionFile->SyncListToFile({.channelID = channelID, .deleteFlag = true});
        anyDeleted = true;
    }
    if (anyDeleted) Raise(&IChatClientHandler::OnSessionListUpdate);
}

}  // namespace Qelt::Chat
