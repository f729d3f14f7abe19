namespace VeltEngine.Files;

/// <summary>The file types that callers pass as numbers.</summary>
enum FileKind : byte
{
    Lua = 0,
    Data = 1,
    SoundBank = 2,
    SoundMedia = 3,
    /// <summary>Not found by name but opened by its path.</summary>
    Direct = 255,
}
