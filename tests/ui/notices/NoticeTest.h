#pragma once

#include "core/localization/LocalizationMgr.h"
#include "engine/ui/graphics/Text.h"
#include "tests/support/PanelTest.h"

/// Tests panels in English. A test fails if it logs an error, unless it clears the log.
class NoticeTest : public PanelTest {
protected:
    explicit NoticeTest(int width = 360, int height = 640) : PanelTest(width, height) {
        Qelt::Localization::LocalizationMgr::Init();
        Qelt::Localization::LocalizationMgr::SetCurrentLanguage("EnCfg");
    }
    void TearDown() override { EXPECT_THAT(log.Errors(), testing::IsEmpty()); }

    /// Returns the open panel `T` after its opening animation.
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
