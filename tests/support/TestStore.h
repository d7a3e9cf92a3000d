#pragma once

#include <map>
#include <vector>

#include "tests/support/TemporaryFolder.h"

struct TestBundle {
    std::string name;
    /// Content by asset path.
    std::map<std::string, std::string> assets;
    std::vector<std::string> dependencies;
};

/// Makes the folder one that a program can run from and a content server can offer.
void WriteStore(const TemporaryFolder& folder, const std::vector<TestBundle>& bundles);
