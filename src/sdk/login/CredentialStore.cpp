#include "sdk/login/CredentialStore.h"

#include "base/Describe.h"
#include "base/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

namespace Qelt {

namespace {

constexpr size_t kMaxFileSize = 1 << 20;

std::filesystem::path StoreFile() { return Folders::Persistent() / "credentials.json"; }

}  // namespace

CredentialStore::Credentials CredentialStore::Read() {
    if (!Files::Exists(StoreFile())) return {};
    const auto text = Files::ReadText(StoreFile(), kMaxFileSize);
    const auto json = Json::Parse(text ? *text : "");
    const auto credentials = FromJson<Credentials>(json ? *json : Json());
    if (credentials) return *credentials;
    // Do not log the reason, which may quote the file.
    Log::Error("The stored credentials cannot be read");
    return {};
}

Status CredentialStore::Update(Credentials changes) {
    changes.merge(Read());
    return Files::Write(StoreFile(), AsBytes(ToJson(changes).ToString()), Files::Readers::OwnerOnly);
}

}  // namespace Qelt
