namespace VeltContent.Sources;

/// <summary>
/// A "name.clip.json". Its tracks stand under the path of their object, keys are rows of a time and the value's numbers:
/// <code>{ "loop": false, "smooth": true, "tracks": { "box": { "position": [[0, 0, 0, 0], [0.2, 0, 10, 0]], "CanvasGroup.Alpha": [[0, 0], [0.2, 1]] } } }</code>
/// </summary>
sealed class ClipSettings
{
    public bool Loop;
    /// <summary>Slow at the keys, fast between them; else straight from key to key.</summary>
    public bool Smooth;
    /// <summary>That of the last key when it is left out.</summary>
    public float Length;
    public Dictionary<string, Dictionary<string, float[][]>> Tracks = [];
}
