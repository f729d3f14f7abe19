namespace VeltEngine.UI;

/// <summary>A text as input fields and dropdowns need it.</summary>
public interface ITextView
{
    string text { get; set; }

    /// <summary>From now on the text shows as it is, without tags and escapes.</summary>
    void ShowPlain(bool wraps);

    /// <summary>Characters that show, surrogate pairs as one.</summary>
    int Length { get; }

    /// <summary>The place before a character; that of the length is the end.</summary>
    CaretPlace CaretAt(int character);
}
