namespace Zproto;

[Flags]
public enum ParseOptions
{
    None = 0,

    /// <summary>
    /// Byte strings refer to the input where that is possible, instead of copying it.
    /// The input must stay unchanged for as long as the message is in use.
    /// </summary>
    TakeBytesSliceIfPossible = 1,
}
