#pragma once

#include <string>
#include <string_view>

#include "common/files/device_file_helper.h"
#include "engine/core/type_of.h"

namespace common {

/// A file holds a record of another type than the one that was asked for.
class InvalidCastError : public Error {
public:
    using Error::Error;
};

/// One described record to a file. The file has the magic "TSOB", then the type's name and the record's JSON, each
/// after its length in four little-endian bytes. Whatever follows is ignored.
namespace DeviceFileHelper {

void SaveObject(std::string_view typeName, const ValueType& type, const void* value, const std::string& path);
void ReadObject(std::string_view typeName, const ValueType& type, void* value, const std::string& path);

/// The record may be absent. A failure is thrown, and leaves the old file as it was.
template <class T>
void SaveAsByte(const Shared<T>& record, const std::string& filePath, bool saveInPersistentFolder) {
    SaveObject(TypeName<T>(), TypeOf<Shared<T>>(), &record, saveInPersistentFolder ? GetDataPath(filePath) : filePath);
}

/// Throws `IoError` for a missing file, `InvalidCastError` for another type and `FormatError` for corrupt data.
template <class T>
Shared<T> ReadBinaryObject(const std::string& fileName, bool fileInPersistent) {
    Shared<T> record;
    ReadObject(TypeName<T>(), TypeOf<Shared<T>>(), &record, fileInPersistent ? GetDataPath(fileName) : fileName);
    return record;
}

}  // namespace DeviceFileHelper
}  // namespace common
