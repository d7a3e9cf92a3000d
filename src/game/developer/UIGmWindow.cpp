#include "game/developer/UIGmWindow.h"

#include "engine/ui/graphics/Text.h"
#include "game/save/GameData.h"
#include "ui/notices/CanvasMatch.h"
#include "ui/widgets/lists/SectionList.h"

namespace UI {

void UIGmWindow::OnLoad() {
    std::string counts;
    for (const auto& [title, items] : Game::Data::GameData::I().GMData().gmInfo) {
        gmTitleList.push_back(title);
        gmDetailList.push_back(items);
        counts += (counts.empty() ? "" : "|") + std::to_string(items.size());
    }
    MatchCanvasToScreen(*gameObject());

    const auto list = GetComponent<SectionList>("Root/GMScroll/ScrollView");
    list->Init(Bind(this, &UIGmWindow::OnInitializeItem), Bind(this, &UIGmWindow::OnClickCell));
    list->ShowList(counts);
}

void UIGmWindow::OnInitializeItem(Ref<SceneObject> groupCell, Ref<SceneObject> childCell, int groupIndex,
                                  int childIndex) {
    groupCell->Find("Text1")->GetComponent<Text>()->SetText(gmTitleList.at(groupIndex - 1));
    childCell->Find("Text1")->GetComponent<Text>()->SetText(gmDetailList.at(groupIndex - 1).at(childIndex - 1).title);
}

void UIGmWindow::OnClickCell(Ref<SceneObject> /*groupCell*/, Ref<SceneObject> childCell, int groupIndex,
                             int childIndex) {
    gmDetailList.at(groupIndex - 1).at(childIndex - 1).callBack(childCell, PointerEvent());
}

}  // namespace UI
