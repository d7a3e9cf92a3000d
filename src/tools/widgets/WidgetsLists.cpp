/*
 * Fills every list on the page with numbered heads and reports stops and taps. `FirstFrame` passes
 * each `ScrollViewPro` to `Watch`, and gives the card row the same `Fill` as its callback, so both
 * kinds of list share one way to set up an item. Item numbers start at 1.
 */
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "tools/widgets/WidgetsPage.h"
#include "ui/input/EventTriggerListener.h"
#include "ui/widgets/carousel/ScrollViewPro.h"
#include "ui/widgets/lists/CardRow.h"

class WidgetsLists final : public WidgetsPage {
public:
    static void Describe(Fields& fields) { fields.Field("heads", &WidgetsLists::heads_); }

private:
    static constexpr int kCards = 100'000;
    static constexpr int kGrowth = 4;

    void FirstFrame() override {
        for (const Ref<ScrollViewPro>& list : Owner().GetComponentsBelow<ScrollViewPro>(Among::All)) Watch(list);
        const auto cards = Owner().GetComponentBelow<UI::CardRow>(Among::All);
        cards->Init(Bind(this, &WidgetsLists::Fill));
        cards->ShowList(kCards);
    }

    void Watch(Ref<ScrollViewPro> list) {
        list->onStopMove.Add([page = Ref(this), list](int index) {
            page->Report(Format("{0} stops at {1}", list->Owner().Name(), index));
        });
        if (list->type != ScrollViewLayout::Cycle) list->onInitializeItem.Add(Bind(this, &WidgetsLists::Fill));
        if (list->isDynamicList) GrowAtItsEnd(list);
        // The handlers are added before this call, so that items initialized by the refresh
        // already reach them.
        list->refresh_list();

        // Fill the items of a `Cycle` here, because a `Cycle` does not pass item numbers to `onInitializeItem`.
        for (int place = 0; list->type == ScrollViewLayout::Cycle && place < list->showNum(); ++place)
            Fill(list->GetSVItemGameObject(place), place + 1);
    }

    void GrowAtItsEnd(Ref<ScrollViewPro> list) {
        // Added after `Fill`, so that "More..." can replace the number in an item beyond the last
        // one.
        list->onInitializeItem.Add([list](Ref<SceneObject> item, int index) {
            if (index > list->maxNum()) item->Find("Text")->GetComponent<Text>()->SetText("More...");
        });
        list->onOutEnd.Add([page = Ref(this), list](bool isOut) {
            if (!isOut) return;
            // Each pull past the end adds 4 items: 20 become 24.
            list->SetMaxNum(list->maxNum() + kGrowth);
            list->refresh_list();
            page->Report(Format("Growing has {0} now", list->maxNum()));
        });
    }

    void Fill(Ref<SceneObject> item, int index) {
        // Heads repeat: with 5 heads, items 1 and 6 both get head 0. `heads_` must not be empty,
        // because its size is the divisor.
        item->Find("Head")->GetComponent<Image>()->SetSprite(heads_.at((index - 1) % heads_.size()));
        item->Find("Text")->GetComponent<Text>()->SetText(Format("{0:N0}", index));
        Qelt::UIEvent& onClick = Qelt::EventTriggerListener::Get(item)->onClick();
        // An item can be filled again with another number. Without this call, a tap would report
        // the old numbers too.
        onClick.Clear();
        onClick.Add([page = Ref(this), index](Ref<SceneObject>, const PointerEvent& event) {
            if (!event.dragging) page->Report(Format("Tapped {0}", index));
        });
    }

    std::vector<Ref<Sprite>> heads_;
};

REGISTER_TYPE(WidgetsLists);
