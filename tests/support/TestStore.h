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

/// Writes bundles to a folder from which a program can run and which a content server can serve.
void WriteStore(const TemporaryFolder& folder, const std::vector<TestBundle>& bundles);
