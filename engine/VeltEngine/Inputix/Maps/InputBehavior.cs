using System.Globalization;
using System.Xml.Linq;

namespace Inputix;

/// <summary>How a player likes his actions.</summary>
public sealed class InputBehavior(int id)
{
    const string Root = "behavior";

    public int Id => id;

    /// <summary>What the values of actions are multiplied with.</summary>
    public float Sensitivity { get; set; } = 1;

    public string ToXml() => new XElement(Root, new XAttribute("sensitivity", Sensitivity)).ToString(SaveOptions.DisableFormatting);

    /// <summary>False, and nothing changes, for a text that is none of these.</summary>
    public bool Import(string xml)
    {
        if (!float.TryParse(XmlTexts.Read(xml, Root)?.Attribute("sensitivity")?.Value, CultureInfo.InvariantCulture, out var sensitivity))
            return false;
        Sensitivity = sensitivity;
        return true;
    }
}
