using Cysharp.Text;

namespace Tessan;

/// <summary>A pooled log entry. It returns to its cache when the logger and every sink have released it.</summary>
public interface ITessanEntry
{
    void InitializeRef(int refCount);

    void IncreaseRef();

    void ReleaseRef();

    LogInfo LogInfo { get; }

    /// <returns>Whether the entry has a text.</returns>
    bool FormatUtf8(ref Utf16ValueStringBuilder builder);

    void Return();
}
