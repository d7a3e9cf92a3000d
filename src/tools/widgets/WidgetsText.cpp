/*
 * Keeps a short chat log on a page. A typed line gets its emoji replaced by tags, joins the stored
 * lines, and the whole log is written to one rich text again. Links clicked in the rich texts
 * below the owner are reported with their id and name.
 */
#include "base/Strings.h"
#include "base/Utf.h"
#include "engine/ui/controls/InputField.h"
#include "tools/widgets/WidgetsPage.h"
#include "ui/widgets/rich/QeltRichText.h"
#include "ui/widgets/rich/StandardEmoji.h"

class WidgetsText final : public WidgetsPage {
public:
    static void Describe(Fields& fields) {
        fields.Field("chat", &WidgetsText::chat_);
        fields.Field("line", &WidgetsText::line_);
        fields.Operation("Say", &WidgetsText::Say);
    }

private:
    static constexpr size_t kLinesKept = 3;

    void FirstFrame() override {
        for (const auto& text : Owner().GetComponentsBelow<Qelt::UI::QeltRichText>(Among::All))
            text->OnHrefClick.Add(Bind(this, &WidgetsText::TellLink));
    }

    void TellLink(const std::string& name, int id) { Report(Format("Link {0}: {1}", id, name)); }

    void Say(const std::string& typed) {
        if (typed.empty()) return;
        said_.push_back(Utf::ToUtf8(Qelt::StandardEmoji::ReplaceEmojiInStrWithTag(Utf::ToUtf16(typed), u"[#", u"]")));
        // Each call adds one line, so removing one is enough to keep the limit: the fourth line
        // pushes out the first.
        if (said_.size() > kLinesKept) said_.erase(said_.begin());
        chat_->SetText(Strings::Join(said_, "\n"));
        line_->SetTextWithoutEvent("");
        Report("Said " + said_.back());
    }

    Ref<Qelt::UI::QeltRichText> chat_;
    Ref<InputField> line_;
    std::vector<std::string> said_;
};

REGISTER_TYPE(WidgetsText);
