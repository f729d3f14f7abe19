using Orvex;

namespace Magic;

/// <summary>A timeline that can be tried.</summary>
public sealed class PreviewStateData
{
    public string name = "", fullName = "";
    public MagicEditorType type;
}
