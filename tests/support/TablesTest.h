#pragma once

#include "tests/support/EngineTest.h"
#include "tests/support/TemporaryFolder.h"

/// The engine with the config tables and languages of the test instead of the shipped ones.
class TablesTest : public EngineTest {
protected:
    /// Adds tables by name, without checking them. Call this only once per case.
    void Ship(const std::map<std::string, std::string>& tables);

private:
    TemporaryFolder folder_;
};
