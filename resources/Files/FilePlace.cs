/*
 * A byte range inside a package, with Offset counted from the package's start.
 */
namespace ZResource;

readonly record struct FilePlace(int Offset, int Length);
