#pragma once

#include "data/records/account/meta_file.h"

namespace data::ConfigData {

/// The bundles whose names contain the key's part before its first dot, in lower case.
List<String> GetBundleNames(const String& key);
/// The bundles that an online race may need.
List<String> GetBundlePvPNames();
/// A content server's base address.
String GetUrlByIndex(int index);
/// Absent also when no table is installed.
Shared<MetaFile> GetMetaFile(const String& bundleName);

}  // namespace data::ConfigData
