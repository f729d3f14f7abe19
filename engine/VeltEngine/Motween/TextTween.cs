/*
 * Shows the first characters of a fixed text, their number growing with progress, and can fill the
 * rest with random characters. Each Write cuts the text anew, so nothing carries over from one
 * step to the next.
 */
using VeltEngine.Sdft;

namespace VeltEngine.Motween;

/// <summary>Writes a text character by character, the tags among them whole.</summary>
sealed class TextTween(Action<string> set, string end, float duration, bool richText, ScrambleMode scramble, string? scrambleChars) : Tween(duration)
{
    const string Letters = "abcdefghijklmnopqrstuvwxyz", Digits = "0123456789";
    static readonly string Capitals = Letters.ToUpperInvariant();

    readonly int length = SdfText.CountCharacters(end, richText);
    readonly string others = scramble switch
    {
        ScrambleMode.All => Capitals + Letters + Digits,
        ScrambleMode.Uppercase => Capitals,
        ScrambleMode.Lowercase => Letters,
        ScrambleMode.Numerals => Digits,
        ScrambleMode.Custom => scrambleChars ?? "",
        _ => "",
    };

    /// <summary>
    /// The text is built from end alone, so there is no start value to read and SetRelative changes
    /// nothing.
    /// </summary>
    private protected override void ReadStart() { }

    private protected override void Write(float progress)
    {
        // An easing curve may overshoot: with 10 characters, progress 1.1 rounds to 11 and is
        // clamped to 10, which keeps length - written from going negative.
        var written = Math.Clamp((int)MathF.Round(progress * length), 0, length);
        var text = SdfText.Cut(end, written, richText);
        set(others == "" ? text : text + new string(Random.Shared.GetItems<char>(others, length - written)));
    }
}
