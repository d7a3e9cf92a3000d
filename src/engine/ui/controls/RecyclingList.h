#pragma once

#include <functional>
#include <span>

#include "engine/ui/controls/ScrollArea.h"
#include "engine/ui/pointer/DragClaimer.h"

/// A list with any number of rows. Creates scene objects only for the visible rows. It uses the ScrollArea on its
/// object and resizes the area's content. The rows form a column from the top or, if the area scrolls only
/// horizontally, a line from the left. On the other axis, a row keeps the position of its template. A drag along the
/// list scrolls it, even if the drag starts on a row.
class RecyclingList : public UiComponent, public DragClaimer {
public:
    /// Must take a row from `TakeRow`, fill it for `index`, which counts from 0, and return it. If null is returned,
    /// the place stays empty.
    using RowMaker = std::function<Ref<SceneObject>(RecyclingList& list, int index)>;

    /// A number of consecutive rows that use the same template.
    struct Run {
        int count = 0;
        int rowTemplate = 0;
    };
    /// The scroll position after the rows have changed. `Kept` is limited to the end of a shorter list.
    enum class Place { Start, Kept };

    static void Describe(Fields& fields);

    /// `TakeRow` finds a template by its name. The list hides the templates themselves.
    std::vector<Ref<UiRect>> rowTemplates;
    float spacing = 0;
    /// The space before the first row and after the last row.
    float padding = 0;

    /// The list keeps `maker`, which must not refer to objects that are destroyed before the list.
    void Initialize(RowMaker maker);
    bool IsInitialized() const { return maker_ != nullptr; }

    int Count() const { return stretches_.empty() ? 0 : stretches_.back().end; }
    /// The length of all rows, with spacing and padding.
    float Length() const { return Area().content->Size()[Axis()]; }
    /// Sets the number of rows, which all use the first template. Fills the visible rows again.
    void SetCount(int count, Place place = Place::Start);
    /// Fills the visible rows again. The sum of all counts must fit an `int`.
    void SetRuns(std::span<const Run> runs, Place place);
    /// Fills the visible rows again without scrolling. A row keeps its scene object if its template has not changed.
    void Refill();

    /// Call this only from the `RowMaker`. Returns an active copy of the template, which may have been used for another
    /// row. If there is no such template, logs an error and returns null.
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
        /// The index that the object shows, or has shown last.
        int index = kNoIndex;
        bool inUse = false;
    };
    /// A `Run` with its position: the indices from `first` up to, but not including, `end`. `offset` is its distance
    /// from the start of the content.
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
    /// Returns the row at this distance from the start of the content, or the nearest row. The list must not be empty.
    int IndexAt(double offset) const;
    void FollowScrolling(Vector2) { ShowRowsInView(); }
    void ShowRowsInView();
    void Show(int index);

    RowMaker maker_;
    std::vector<Stretch> stretches_;
    std::vector<Row> rows_;
    /// The range of the visible rows: from `firstShown_` up to, but not including, `endShown_`.
    int firstShown_ = 0;
    int endShown_ = 0;
    /// The index for which `maker_` is being called, or `kNoIndex`.
    int filling_ = kNoIndex;
    /// Set by `Refill`. If the maker requests a refill, the current refill stops and a new one starts.
    bool refillPending_ = false;
};
