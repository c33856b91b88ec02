#pragma once

#include "data/records/record.h"

// `ConfigData` is how the game reads the design configuration. This header installs it; the queries are in the other
// headers of this folder, one for each domain. All of it is for the main thread.
//
// A query returns the configuration's own records and lists, which callers must not change, unless it says "new" or
// "copies". A look-up that finds nothing gives an absent record. With no configuration installed, a query throws
// `MissingError` unless it names a fallback.

namespace data {
struct BattleConfig;
struct CarConfig;
struct MetaFileCollection;
}  // namespace data

namespace data::ConfigData {

// Start-up stores the three files in any order, then merges.
void SetMetaFileCollection(Shared<MetaFileCollection> config);
void SetCarConfig(Shared<CarConfig> config);
void SetBattleConfig(Shared<BattleConfig> config);
/// Joins the stored battle configuration to the stored root and installs that. Does nothing without a root.
void MergeDataFile();
/// Makes the queries read `root`. The stored files and the configuration id stay as they are.
void Install(Shared<CarConfig> root);

/// The installed root; absent before the merge.
Shared<CarConfig> GetConfigData();
Shared<MetaFileCollection> GetMetaFileCollection();
/// Null before the merge.
String GetClientConfigId();

String GetDataVersion();
String GetGameVersion();
String GetPVPDataVersion();
/// The data version followed by the build id.
String GetGameDataVersion();

/// Whether the device has no network at all.
bool NoInternet();

}  // namespace data::ConfigData
