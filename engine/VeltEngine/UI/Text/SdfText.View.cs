/*
 * Lets a text serve as an `ITextView`: it can be switched to plain display, and caret places are
 * read from a layout that is brought up to date first.
 */
using VeltEngine.UI;

namespace VeltEngine.Sdft;

public partial class SdfText : ITextView
{
    bool isPlain;

    int ITextView.Length => Current.CharacterCount;

    void ITextView.ShowPlain(bool wraps)
    {
        Wrapping = wraps;
        if (isPlain)
            return;
        isPlain = true;
        Changed();
    }

    CaretPlace ITextView.CaretAt(int character)
    {
        var info = Current;
        // Clamping lets `CharacterCount` itself through, so the array needs one entry past the
        // last character, where a caret at the end stands.
        ref readonly var c = ref info.Characters[Math.Clamp(character, 0, info.CharacterCount)];
        return new CaretPlace(c.BottomLeft.X, c.BottomLeft.Y, c.TopLeft.Y, c.Line);
    }

    /// <summary>Laid out again if it has to be.</summary>
    TextInfo Current
    {
        get
        {
            if (IsStale || TextInfo.Characters.Length == 0)
                ForceMeshUpdate();
            return TextInfo;
        }
    }
}
