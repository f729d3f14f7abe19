using System.Text;

namespace Orvex.Utility;

/// <summary>One text builder for short texts on the main thread. Take the text out before anything else can ask for it.</summary>
public static class SharedStringBuilder
{
    static readonly StringBuilder builder = new();

    public static StringBuilder Get() => builder.Clear();
}
