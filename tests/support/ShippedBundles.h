#pragma once

/// Makes all that the build packed loadable through `ResourceMgr`, as a boot does, without running a frame.
void LoadShippedBundles();

/// Does what `LoadShippedBundles` does, and opens every bundle, so that `Content` finds each asset and a test's own
/// templates can refer to them.
void OpenShippedBundles();
