-- Formats are those of string.pack, where "i4" is an integer of four bytes and "<" little-endian.
return {
    pack = string.pack,
    unpack = string.unpack,
    size = string.packsize,
}
