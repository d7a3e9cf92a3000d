#pragma once

#include <functional>
#include <span>

#include "engine/ui/controls/ScrollArea.h"
#include "engine/ui/pointer/DragClaimer.h"

/// A list with any number of rows. Creates scene objects only for the visible rows. Uses the `ScrollArea` on its object
/// and resizes the area's content. The rows are placed from top to bottom or, if the area scrolls only horizontally,
/// from left to right. On the other axis, a row keeps the position of its template. A drag along the list scrolls the
/// list, even if the drag starts on an object that handles drags itself.
class RecyclingList : public UiComponent, public DragClaimer {
public:
    /// Must take a row from `TakeRow`, fill it with the data for `index`, and return it. The first index is 0. If the
    /// function returns null, the place stays empty.
    using RowMaker = std::function<Ref<SceneObject>(RecyclingList& list, int index)>;

    /// A number of consecutive rows. Each row has the length of `rowTemplates[rowTemplate]`.
    struct Run {
        int count = 0;
        int rowTemplate = 0;
    };
    /// The scroll position after the rows have changed. `Kept` keeps the position if the list is long enough, and
    /// otherwise scrolls to the end.
    enum class Place { Start, Kept };

    static void Describe(Fields& fields);

    /// `TakeRow` finds these templates by name and copies them. The list hides the templates themselves.
    std::vector<Ref<UiRect>> rowTemplates;
    float spacing = 0;
    /// The space before the first row and after the last row.
    float padding = 0;

    /// The list keeps `maker`, so the objects that `maker` uses must not be destroyed before the list.
    void Initialize(RowMaker maker);

    int Count() const { return stretches_.empty() ? 0 : stretches_.back().end; }
    /// The length of all rows, with spacing and padding.
    float Length() const { return Area().content->Size()[Axis()]; }
    /// Sets the number of rows, which all have the length of the first template. Fills the visible rows again.
    void SetCount(int count, Place place = Place::Start);
    /// Replaces all rows and fills the visible rows again.
    void SetRuns(std::span<const Run> runs, Place place);
    /// Fills the visible rows again without scrolling. Reuses the scene object of each row if possible.
    void Refill();

    /// Call this only from the `RowMaker`. Returns an active copy of the template. The copy may still contain the data
    /// of another row. If there is no such template, logs an error and returns null.
    Ref<SceneObject> TakeRow(std::string_view templateName);
    /// Returns null if the row is not visible.
    Ref<SceneObject> ShownRow(int index) const;
    /// Returns nothing if `row` is not a visible row.
    std::optional<int> IndexOf(const SceneObject& row) const;

    void AddRequiredComponents(SceneObject& owner) override;
    bool ClaimsDrag(const PointerEvent& event) override;

protected:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    static constexpr int kNoIndex = -1;

    struct Row {
        Ref<SceneObject> object;
        Ref<UiRect> madeFrom;
        /// The index of the row that `object` shows or has last shown.
        int index = kNoIndex;
        bool inUse = false;
    };
    /// A `Run` with its position. Contains the rows from `first` up to, but not including, `end`. `offset` is the
    /// distance from the start of the content to the first of these rows.
    struct Stretch {
        int first = 0;
        int end = 0;
        double offset = 0;
        float rowLength = 0;
    };

    ScrollArea& Area() const;
    int Axis() const { return Area().vertical ? 1 : 0; }
    /// The distance from the start of the content to the start of the view.
    float Scrolled() const;
    void ResizeContent(float length, float scrolled);
    /// Returns the last row that starts at or before this distance from the start of the content, or 0 if there is
    /// none.
    int IndexAt(double offset) const;
    void FollowScrolling(Vector2) { ShowRowsInView(); }
    void ShowRowsInView();
    void Show(int index);

    RowMaker maker_;
    std::vector<Stretch> stretches_;
    std::vector<Row> rows_;
    int firstShown_ = 0;
    int endShown_ = 0;
    /// The index for which `maker_` is being called, or `kNoIndex`.
    int filling_ = kNoIndex;
    /// Set by `Refill`. If `maker_` calls `Refill`, the current filling stops and starts again.
    bool refillPending_ = false;
};
