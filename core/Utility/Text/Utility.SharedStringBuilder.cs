using System.Text;

namespace Utility;

/// <summary>One text builder for short texts on the main thread. Take the text out before anything else can ask for it.</summary>
public static class SharedStringBuilder
{
    static readonly StringBuilder shared_ = new(1024);

    public static StringBuilder Get() => shared_.Clear();
}
