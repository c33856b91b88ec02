/*
 * Looks up asset bundles in the installed table of meta files: their names, filtered by key or for
 * online races, their records and the server addresses.
 */
#include "data/config/bundle_queries.h"

#include "data/config/query_tools.h"
#include "engine/text/strings.h"

namespace data::ConfigData {

namespace {

List<String> AllBundleNames() {
    return GetMetaFileCollection()->metaFiles.Select(&MetaFile::name);
}

}  // namespace

List<String> GetBundleNames(const String& key) {
    // A key without a dot is taken whole: "Car_101.prefab" gives "car_101", and "Car_101" gives
    // the same. Names are compared as they stand.
    const std::string stem = Strings::ToLower(key.Str().substr(0, key.Str().find('.')));
    return AllBundleNames().Where([&](const String& name) { return Strings::Contains(name, stem); });
}

List<String> GetBundlePvPNames() {
    return AllBundleNames().Where(
        [](const String& name) { return !name.IsNullOrEmpty() && !name.Str().starts_with("o_") && name != "bundle"; });
}

String GetUrlByIndex(int index) {
    return GetMetaFileCollection()->urls[index];
}

Shared<MetaFile> GetMetaFile(const String& bundleName) {
    return FirstWith(MemberOf(GetMetaFileCollection(), &MetaFileCollection::metaFiles), &MetaFile::name, bundleName);
}

}  // namespace data::ConfigData
