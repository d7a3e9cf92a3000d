#pragma once

#include "core/localization/LocalizationMgr.h"
#include "engine/ui/graphics/Text.h"
#include "tests/support/PanelTest.h"

/// Panels in English. Nothing that a case does may log an error, unless it clears the log.
class NoticeTest : public PanelTest {
protected:
    explicit NoticeTest(int width = 360, int height = 640) : PanelTest(width, height) {
        Qelt::Localization::LocalizationMgr::Init();
        Qelt::Localization::LocalizationMgr::SetCurrentLanguage("EnCfg");
    }
    void TearDown() override { EXPECT_THAT(log.Errors(), testing::IsEmpty()); }

    /// The panel that was just asked for, once its opening motion is over.
    template <class T>
    Ref<T> Opened(const std::string& name = "") {
        const Ref<T> panel = Loaded(UI::WndMgr::Get<T>(name));
        RunSeconds(0.5);
        return panel;
    }
    static std::string TextAt(Ref<UI::UIBase> panel, std::string_view path) {
        return ChildOf(panel, path)->GetComponent<Text>()->GetText();
    }
    Callback<> Noting(std::string what) {
        return [this, what] { calls.push_back(what); };
    }

    std::vector<std::string> calls;
};
