using System.Text.Json;

namespace VexorServer.Keeping;

/// <summary>One thing that is written whenever it has changed.</summary>
sealed class KeptRecord<T>(KeptFiles files, string kind, string name) where T : class
{
    static readonly JsonSerializerOptions whole = new() { RespectNullableAnnotations = true, RespectRequiredConstructorParameters = true };

    byte[]? written;
    Task<bool> writing = Task.FromResult(true);

    /// <summary>Whether the disk has not taken the last one.</summary>
    public bool HasFailed => writing is { IsCompleted: true, Result: false };

    /// <param name="check">throws for one that is damaged; then the version before counts</param>
    /// <returns>null for one that is new</returns>
    public T? Read(Action<T> check) => files.Read(kind, name, bytes =>
    {
        var value = JsonSerializer.Deserialize<T>(bytes, whole) ?? throw new InvalidDataException("There is nothing in it.");
        check(value);
        written = bytes;
        return value;
    });

    /// <summary>Beside the world's steps.</summary>
    /// <returns>whether the disk has taken it; if not, the next call tries again</returns>
    public Task<bool> Write(T value)
    {
        var bytes = JsonSerializer.SerializeToUtf8Bytes(value);
        if (!HasFailed && written != null && bytes.AsSpan().SequenceEqual(written))
            return writing;
        written = bytes;
        return writing = files.Soon(() => files.Write(kind, name, bytes));
    }
}
