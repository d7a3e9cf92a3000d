#pragma once

#include "tests/support/EngineTest.h"
#include "tests/support/TemporaryFolder.h"

/// The engine with config tables and languages of the case's own, in place of the shipped ones.
class TablesTest : public EngineTest {
protected:
    /// Ships files by the names of their tables. Nothing checks them. Once in a case.
    void Ship(const std::map<std::string, std::string>& tables);

private:
    TemporaryFolder folder_;
};
