namespace VeltEngine.Timeline;

/// <summary>Objects of a scene by the names under which assets ask for them.</summary>
public interface IReferenceTable
{
    /// <param name="known">whether the name has an entry, even an empty one</param>
    VeltObject? GetReference(string key, out bool known);

    void SetReference(string key, VeltObject? o);
}
