namespace VeltEngine.UI;

/// <summary>One line of a dropdown.</summary>
[Serializable]
public class OptionData
{
    public string Text = "";
    public Sprite? Image;
}
