#pragma once

#include "foundation/config/CellRule.h"
#include "foundation/config/ICfg.h"
#include "foundation/config/cells/CParse.h"

namespace Cfg::H {

// The following functions convert a cell to the value of a column.

inline void ReadCell(std::string_view cell, int& value) { value = CParse::ReadInteger(cell); }
inline void ReadCell(std::string_view cell, float& value) { value = CParse::ReadFloat(cell); }
inline void ReadCell(std::string_view cell, std::string& value) { value = cell; }
inline void ReadCell(std::string_view cell, std::vector<std::string>& value) { value = CParse::ReadArrString(cell); }
inline void ReadCell(std::string_view cell, Json& value) { value = CParse::ReadMap(cell); }
inline void ReadCell(std::string_view cell, std::optional<Json::Array>& value) { value = CParse::ReadArr(cell); }

template <ICC Record>
void ReadCell(std::string_view cell, Record& value) {
    value = CParse::ReadMap<Record>(cell);
}

template <ICC Record>
void ReadCell(std::string_view cell, std::vector<Record>& value) {
    value = CParse::ReadArr<Record>(cell);
}

template <class T>
constexpr bool kIsList = std::same_as<T, std::optional<Json::Array>>;
template <class Element>
constexpr bool kIsList<std::vector<Element>> = true;

/// The base of `Column`. A column is a member of its row class; the columns read the cells in the order of declaration.
class AnyColumn {
public:
    AnyColumn(ICfg* row, std::string_view key, CellRule rule = {});
    AnyColumn(const AnyColumn&) = delete;
    AnyColumn& operator=(const AnyColumn&) = delete;

    std::string_view Key() const { return key_; }
    const CellRule& Rule() const { return rule_; }
    /// True if the cells are JSON arrays.
    virtual bool IsList() const = 0;
    /// Stores the cell's value and returns a copy. Reads an invalid number as 0; other invalid cells may throw.
    virtual std::any Read(std::string_view cell) = 0;

protected:
    ~AnyColumn() = default;
    void ParseRow() const { row_.AfterInitialize(); }

private:
    ICfg& row_;
    std::string_view key_;
    CellRule rule_;
};

/// One value of a row. Read it as `army->MaxHp()`.
template <class T>
class Column final : public AnyColumn {
public:
    using AnyColumn::AnyColumn;

    const T& operator()() const {
        ParseRow();
        return value_;
    }
    /// Does not change `Kvs`. Has no effect if the row is not parsed yet, because parsing overwrites the value.
    void Set(T value) { value_ = std::move(value); }

    bool IsList() const override { return kIsList<T>; }
    std::any Read(std::string_view cell) override {
        ReadCell(cell, value_);
        return value_;
    }

private:
    T value_{};
};

}  // namespace Cfg::H

namespace Cfg::G {
using H::CellRule;
using H::Column;
using H::ICfg;
}  // namespace Cfg::G
