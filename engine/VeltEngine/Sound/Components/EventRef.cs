namespace Sonvex;

/// <summary>An event as templates and other assets name it.</summary>
[Serializable]
public sealed class EventRef
{
    public string Name = "";

    public bool IsValid => !string.IsNullOrEmpty(Name);
}
