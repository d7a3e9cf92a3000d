/*
 * Reports page changes of the page view, quits the application, and shows the dial on request,
 * with one component for the book and another for the dial.
 */
#include "engine/loop/Application.h"
#include "tools/widgets/WidgetsPage.h"
#include "ui/widgets/choosers/QeltPageView.h"

class WidgetsScene final : public WidgetsPage {
public:
    static void Describe(Fields& fields) { fields.Operation("Quit", &WidgetsScene::Quit); }

private:
    void FirstFrame() override {
        const auto book = Owner().GetComponentBelow<Qelt::UI::QeltPageView>(Among::All);
        book->OnPageChanged = Bind(this, &WidgetsScene::TellPage);
    }

    // Page indexes start at 0, so index 0 is reported as "Page 1".
    void TellPage(int index) { Report(Format("Page {0}", index + 1)); }
    void Quit() { Application::Quit(); }
};

class WidgetsDial final : public WidgetsPage {
public:
    static void Describe(Fields& fields) {
        fields.Field("dial", &WidgetsDial::dial_);
        fields.Operation("ShowDial", &WidgetsDial::ShowDial);
    }

private:
    // Activates the object and leaves hiding it to others.
    void ShowDial() { dial_->SetActive(true); }

    Ref<SceneObject> dial_;
};

REGISTER_TYPE(WidgetsScene);
REGISTER_TYPE(WidgetsDial);
