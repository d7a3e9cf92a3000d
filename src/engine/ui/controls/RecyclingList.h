#pragma once

#include <functional>
#include <map>

#include "engine/ui/controls/ScrollArea.h"

/// A column of any number of rows, of which only those in view exist. It works the ScrollArea on its object and sizes
/// that one's content, which hangs from the top of the view. All rows are as high as the first row template.
class RecyclingList : public UiComponent {
public:
    /// Takes a row by TakeRow, fills it for the index, which counts from 0, and gives it back. Empty leaves a gap.
    using RowMaker = std::function<Ref<SceneObject>(RecyclingList& list, int index)>;

    static void Describe(Fields& fields);

    /// Found by their names; they are hidden themselves.
    std::vector<Ref<UiRect>> rowTemplates;
    float spacing = 0;

    /// `maker` is kept: it must not outlive what it captures.
    void Initialize(RowMaker maker);
    bool IsInitialized() const { return maker_ != nullptr; }

    int Count() const { return count_; }
    /// Goes back to the top and fills the rows in view anew.
    void SetCount(int count);
    /// Fills the rows in view anew, where the list stands.
    void Refill();

    /// A copy of the named template, active and maybe used before. An unknown name is logged and gives nothing.
    Ref<SceneObject> TakeRow(std::string_view templateName);
    /// Empty unless that row is in view.
    Ref<SceneObject> ShownRow(int index) const;

    void AddCompanions(SceneObject& owner) override;

protected:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    struct Row {
        Ref<SceneObject> object;
        Ref<UiRect> madeFrom;
        bool inUse = false;
    };

    ScrollArea& Area() const;
    float RowHeight() const;
    void FollowScrolling(Vector2) { ShowRowsInView(); }
    void ShowRowsInView();
    void Show(int index);
    void Recycle(const Ref<SceneObject>& object);

    RowMaker maker_;
    int count_ = 0;
    std::vector<Row> rows_;
    std::map<int, Ref<SceneObject>> shown_;
};
