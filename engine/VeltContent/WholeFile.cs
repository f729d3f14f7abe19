namespace VeltContent;

/// <summary>Writes files that others may have open or take at any time: they see the old one or the new one, never a part.</summary>
static class WholeFile
{
    public static void Write(string path, byte[] bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var part = $"{path}.{Guid.NewGuid():n}";
        File.WriteAllBytes(part, bytes);
        File.Move(part, path, true);
    }
}
