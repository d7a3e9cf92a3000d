/*
 * Wires up the scene's controls once, in the first frame. Afterwards everything runs through their
 * listeners: the tabs switch pages, a slider and a toggle act on the camera and the marchers, and
 * one slider drives another. The roster asks `MakeRosterRow` for its rows and hands each one to
 * the `ControlLog`.
 */
#include "tools/controls/ControlsScene.h"

#include "base/Format.h"
#include "engine/animation/Animated.h"
#include "engine/graphics/Camera.h"
#include "engine/loop/Application.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/RecyclingList.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "tools/controls/ControlLog.h"

REGISTER_TYPE(ControlsScene);

namespace {

constexpr int kRosterLength = 10'000;
constexpr float kWidestView = 2;
constexpr float kClosestView = 1.55f;

}  // namespace

void ControlsScene::Describe(Fields& fields) {
    fields.Field("log", &ControlsScene::log_);
    fields.Field("close", &ControlsScene::close_);
    fields.Field("tabs", &ControlsScene::tabs_);
    fields.Field("pages", &ControlsScene::pages_);
    fields.Field("zoom", &ControlsScene::zoom_);
    fields.Field("stage", &ControlsScene::stage_);
    fields.Field("camera", &ControlsScene::camera_);
    fields.Field("march", &ControlsScene::march_);
    fields.Field("marchers", &ControlsScene::marchers_);
    fields.Field("bananas", &ControlsScene::bananas_);
    fields.Field("bananaMeter", &ControlsScene::bananaMeter_);
    fields.Field("roster", &ControlsScene::roster_);
    fields.Field("heads", &ControlsScene::heads_);
    fields.Field("names", &ControlsScene::names_);
}

void ControlsScene::FirstFrame() {
    close_->onClick.Add([] { Application::Quit(); });
    for (const Ref<Toggle>& tab : tabs_->GetComponentsBelow<Toggle>(Among::All))
        tab->onValueChanged.Add(Bind(this, &ControlsScene::ShowChosenPage));
    zoom_->onValueChanged.Add(Bind(this, &ControlsScene::Zoom));
    march_->onValueChanged.Add(Bind(this, &ControlsScene::March));
    // The second slider follows changes of the first one only. Its initial value is not set here.
    bananas_->onValueChanged.Add(Bind(bananaMeter_.Get(), &Slider::SetValueSilently));
    // The listeners run only on changes, so the initial values of both controls are applied by
    // hand.
    Zoom(zoom_->Value());
    March(march_->IsOn());

    // Tells the list how to make a row before `SetCount` gives it rows to show.
    roster_->Initialize([scene = Ref(this)](RecyclingList&, int index) { return scene->MakeRosterRow(index); });
    roster_->SetCount(kRosterLength);
}

// Ignores the argument and reads all tabs anew, so the result is right whether the call comes from
// the tab that went off or the one that went on. Each page needs a tab with its name. The stage
// comes last, because the state of `zoom_` depends on the pages.
void ControlsScene::ShowChosenPage(bool) {
    for (const Ref<SceneObject>& page : pages_->Children())
        page->SetActive(tabs_->Find(page->Name())->GetComponent<Toggle>()->IsOn());
    // Hides the moving objects together with their page. Otherwise they would still be drawn in each frame.
    stage_->SetActive(zoom_->IsRunning());
}

// Maps 0 to the size 2, 0.5 to 1.775 and 1 to 1.55. A smaller size shows less of the stage, so the
// objects look larger.
void ControlsScene::Zoom(float share) { camera_->orthographicSize = Maths::Lerp(kWidestView, kClosestView, share); }

void ControlsScene::March(bool on) { marchers_->speed = on ? 1 : 0; }

// A row may have shown another index before, so each part that depends on the index must be set
// again. `index` starts at 0, the visible numbers at 1: index 0 gives "Monkey 1" and "1 of
// 10,000".
Ref<SceneObject> ControlsScene::MakeRosterRow(int index) {
    const Ref<SceneObject> row = roster_->TakeRow("Row");
    row->SetName(Format("Monkey {0}", index + 1));
    // With 3 pictures, index 3 shows the first one again. Neither list may be empty, because of
    // the remainder by its size.
    row->Find("Head")->GetComponent<Image>()->SetSprite(heads_.at(index % heads_.size()));
    row->Find("Text")->GetComponent<Text>()->SetText(names_.at(index % names_.size()));
    row->Find("Number")->GetComponent<Text>()->SetText(Format("{0} of {1:N0}", index + 1, kRosterLength));

    const Ref<Button> button = row->GetComponent<Button>();
    // A reused row still has the listener of its last use. Without this, a click would be reported
    // once for each use.
    button->onClick.Clear();
    log_->Watch(*button);
    return row;
}
