using System.Xml.Linq;

namespace Inputix;

/// <summary>What is wrong with the axes of a gamepad.</summary>
public sealed class CalibrationMap
{
    const string Root = "calibration";

    /// <summary>Hardly any stick comes to rest right in its middle.</summary>
    static readonly AxisCalibration usual = new(0, 0.15f, false);

    readonly Dictionary<int, AxisCalibration> axes = [];

    public void Set(int element, AxisCalibration calibration) => axes[element] = calibration;

    public string ToXml() => new XElement(Root, axes.Select(axis => new XElement("axis", new XAttribute("element", axis.Key),
        new XAttribute("center", axis.Value.Center), new XAttribute("deadZone", axis.Value.DeadZone), new XAttribute("inverted", axis.Value.IsInverted)))).ToString(SaveOptions.DisableFormatting);

    /// <summary>False, and nothing changes, for a text that is none of these.</summary>
    public bool Import(string xml)
    {
        if (XmlTexts.Read(xml, Root) is not { } root || XmlTexts.Try(() => root.Elements().ToDictionary(axis => (int)axis.Attribute("element")!,
            axis => new AxisCalibration((float)axis.Attribute("center")!, (float)axis.Attribute("deadZone")!, (bool)axis.Attribute("inverted")!))) is not { } read)
            return false;
        axes.Clear();
        foreach (var (element, calibration) in read)
            axes[element] = calibration;
        return true;
    }

    internal float Apply(int element, float value) => axes.GetValueOrDefault(element, usual).Apply(value);
}
