namespace Orvex.ZGame.Timeline;

/// <summary>What somebody puts into a cutscene while it is loaded.</summary>
[Serializable]
public abstract class ExtraBindingItem
{
    public ExtraBindingEditorData EditorData = new();
}
