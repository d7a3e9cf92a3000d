#pragma once

#include <functional>
#include <span>

#include "engine/ui/controls/ScrollArea.h"
#include "engine/ui/pointer/DragClaimer.h"

/// Any number of rows, of which only those in view exist. It works the ScrollArea on its object and sizes that one's
/// content: a column from the top of the view, or a line from its left edge where the area scrolls sideways only.
/// Across the list a row stays as its template is placed. A drag along the list scrolls it, also when it starts on a
/// row.
class RecyclingList : public UiComponent, public DragClaimer {
public:
    /// Takes a row by TakeRow, fills it for the index, which counts from 0, and gives it back. Empty leaves a gap.
    using RowMaker = std::function<Ref<SceneObject>(RecyclingList& list, int index)>;

    /// Rows in succession that are all as long as one of the `rowTemplates`.
    struct Run {
        int count = 0;
        int rowTemplate = 0;
    };
    /// Where a list stands after its rows have changed. A shorter list keeps as much of its place as it has left.
    enum class Place { Start, Kept };

    static void Describe(Fields& fields);

    /// Found by their names; they are hidden themselves.
    std::vector<Ref<UiRect>> rowTemplates;
    float spacing = 0;
    /// Before the first row and after the last.
    float padding = 0;

    /// `maker` is kept: it must not outlive what it captures.
    void Initialize(RowMaker maker);
    bool IsInitialized() const { return maker_ != nullptr; }

    int Count() const { return stretches_.empty() ? 0 : stretches_.back().end; }
    /// Of all rows, with the spacing and the padding.
    float Length() const { return Area().content->Size()[Axis()]; }
    /// Rows as long as the first template. Fills those in view anew.
    void SetCount(int count, Place place = Place::Start);
    /// The counts must add up to an int. Fills the rows in view anew.
    void SetRuns(std::span<const Run> runs, Place place);
    /// Fills the rows in view anew, where the list stands. An index gets the object that it had, if that still fits.
    void Refill();

    /// For the maker: a copy of the named template, active and maybe used before. An unknown name is logged and gives
    /// nothing.
    Ref<SceneObject> TakeRow(std::string_view templateName);
    /// Empty unless that row is in view.
    Ref<SceneObject> ShownRow(int index) const;
    /// Nothing for an object that is no row in view.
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
        /// What it shows, or showed last.
        int index = kNoIndex;
        bool inUse = false;
    };
    /// A run in its place: the indices from `first` up to `end`, beginning `offset` into the content.
    struct Stretch {
        int first = 0;
        int end = 0;
        double offset = 0;
        float rowLength = 0;
    };

    ScrollArea& Area() const;
    int Axis() const { return Area().vertical ? 1 : 0; }
    /// From the start of the content to the start of the view.
    float Scrolled() const;
    void ResizeContent(float length, float scrolled);
    /// The row at this distance into the content, or the nearest one. There must be rows.
    int IndexAt(double offset) const;
    void FollowScrolling(Vector2) { ShowRowsInView(); }
    void ShowRowsInView();
    void Show(int index);

    RowMaker maker_;
    std::vector<Stretch> stretches_;
    std::vector<Row> rows_;
    /// The indices from `firstShown_` up to `endShown_` have been filled.
    int firstShown_ = 0;
    int endShown_ = 0;
    /// The index that the maker is working on.
    int filling_ = kNoIndex;
    /// Set when a maker asks for a refill, which then follows the one under way.
    bool refillDue_ = false;
};
