namespace Orvex.Hud.Test;

/// <summary>A part of what floats over a head, and whether it has to be built anew.</summary>
sealed class HudTestElement(EHudTitleType type)
{
    bool isShown, isDirty;

    public EHudTitleType Type => type;
    public string Content { get; private set; } = "";
    /// <summary>Null for what is never laid out.</summary>
    public HudLayoutGroups? Group { get; private set; }

    public bool IsShown
    {
        get => isShown;
        set => (isShown, isDirty) = (value, isDirty || value != isShown);
    }

    public void Init(string content, HudLayoutGroups? group) => (Content, Group, isDirty) = (content, group, false);

    /// <summary>Once for each change.</summary>
    public bool NeedRebuilder()
    {
        var needs = isDirty && Group != null;
        isDirty &= !needs;
        return needs;
    }
}
