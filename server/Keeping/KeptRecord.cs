using System.Text.Json;

namespace VexorServer.Keeping;

/// <summary>One thing that is written whenever it has changed.</summary>
sealed class KeptRecord<T>(KeptFiles files, string kind, string name) where T : class
{
    byte[]? written;

    /// <returns>null for one that is new</returns>
    public T? Read() => (written = files.Read(kind, name)) == null ? null : JsonSerializer.Deserialize<T>(written);

    public void Write(T value)
    {
        var bytes = JsonSerializer.SerializeToUtf8Bytes(value);
        if (written != null && bytes.AsSpan().SequenceEqual(written))
            return;
        files.Write(kind, name, bytes);
        written = bytes;
    }
}
