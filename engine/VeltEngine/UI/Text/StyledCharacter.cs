namespace VeltEngine.Sdft;

/// <summary>One character to show, with what the tags before it say, and where it stands in the text.</summary>
internal record struct StyledCharacter(int Code, float Size, FontStyle Style, Color32? Color, byte Alpha, bool KeepsTogether, int Place);
