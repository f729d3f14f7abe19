namespace Orvex.ZUi;

/// <summary>A state that scripts call by name.</summary>
[Serializable]
public sealed class CustomChangeInfo
{
    public string Key = "";
    public List<ChangeInfo> ChangeInfoList = [];
}
