// A text from another player: tags its emoji, parses it and builds the mesh. Nothing may throw, and each drawn picture
// must have the height of its tag.

#include <cstdlib>

#include "base/Log.h"
#include "base/Utf.h"
#include "engine/bundles/BuiltInBundle.h"
#include "ui/widgets/rich/QeltRichText.h"
#include "ui/widgets/rich/StandardEmoji.h"

namespace {

Ref<Qelt::UI::QeltRichText> MakeChatLine() {
    if (!BuiltInBundle::Open()) std::abort();
    Log::AddListener([](const LogMessage& message) {
        if (message.level == LogLevel::Exception) std::abort();
    });
    const Ref<SceneObject> chat = SceneObject::Create("Chat");
    auto& pictures = chat->AddComponent<Qelt::UI::QeltTextManager>()->IndexSpriteInfo[0];
    for (const char* name : {"a", "1F600"}) pictures[name] = {.Tag = name, .ListSpriteInfor = {{}}};
    const auto line = chat->AddComponent<Qelt::UI::QeltRichText>();
    line->GetRect().SetSizeDifference({300, 200});
    return line;
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static const Ref<Qelt::UI::QeltRichText> line = MakeChatLine();
    const std::u16string typed = Utf::ToUtf16(AsText(ByteView(data, size)));
    line->SetText(Utf::ToUtf8(Qelt::StandardEmoji::ReplaceEmojiInStrWithTag(typed, u"[#", u"]")));
    Graphic::RebuildDirtyMeshes();
    for (const Qelt::UI::SpriteTagInfo& sprite : line->Sprites()) {
        if (sprite.Pos && std::abs((*sprite.Pos)[0].y - (*sprite.Pos)[3].y - sprite.Size.y) > 0.5f) std::abort();
    }
    return 0;
}
