#include "app/settings/SettingPanel.h"

#include "foundation/audio/AudioMgr.h"
#include "ui/notices/UIPopTips.h"
#include "ui/tools/UITools.h"

namespace UI {

void SettingPanel::AddButton(std::string_view path, int audioId, Callback<> answer) {
    AddAnswer(path, [audioId, answer] {
        if (const Ref<AudioMgr> audio = AudioMgr::Instance()) audio->PlaySound(audioId);
        answer();
    });
}

void SettingPanel::AddClose(std::string_view path, int audioId) {
    AddButton(path, audioId, [panel = Ref(this)] { panel->PlayClose(); });
}

void SettingPanel::PopUntranslatedUnopenTips() {
    const auto data = std::make_shared<UIPopTipsData>();
    data->content = "暂未开放，敬请期待!";
    UITools::PopTips(data);
}

}  // namespace UI
