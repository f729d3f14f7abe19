namespace VeltEngine.Sdft;

/// <summary>One character to show, with what the tags before it say.</summary>
internal record struct StyledCharacter(int Code, float Size, FontStyle Style, Color32? Color, byte Alpha, bool KeepsTogether);
