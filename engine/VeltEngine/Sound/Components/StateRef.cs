namespace Sonvex;

/// <summary>A state as templates and other assets name it.</summary>
[Serializable]
public sealed class StateRef
{
    public string Group = "", Value = "";

    public void Apply() => SoundEngine.SetState(Group, Value);
}
