#pragma once

#include <string>

#include "engine/tasks/Task.h"

/// The steps of a boot that make assets loadable: resource version, bundle root, bundle table and download. Whatever
/// fails in them is logged, and the boot goes on. The object must outlive its tasks.
class ResourceBoot {
public:
    /// The two builds differ in how they use a local content server.
    enum class Build { Live, Demo };

    static constexpr char CDNVersionFileName[] = "version.txt";
    /// If this file ships, it holds the address of a content server that takes the place of any other.
    static std::string LocalCDNPath();

    explicit ResourceBoot(Build build) : build_(build) {}

    bool skipDownload = false;

    /// Takes all steps of the boot. `cdnUrl` is the content server that the entrance named, and ends with "/".
    Task InitVerRes(std::string cdnUrl);
    Task GetLocalVersion();
    Task GetVersion(std::string cdnUrl);
    /// Starts the web-asset cache and the bundle table with `path` as the bundle root, then downloads. Content whose
    /// config tables are of no use is given up for what was there before.
    Task LoadRes(std::string path);
    /// The content that ships, for a build that asks no server.
    Task LoadShippedRes();
    /// Shows its progress on the loading screen.
    Task DownloadRes();

private:
    Task Open(std::string path);

    Build build_;
};
