using System.Xml.Linq;

namespace Inputix;

/// <summary>What is wrong with the axes of a gamepad.</summary>
public sealed class CalibrationMap
{
    const string Root = "calibration";

    readonly Dictionary<int, AxisCalibration> axes = [];

    /// <summary>Axes without one are taken as they are.</summary>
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

    internal float Apply(int element, float value) => axes.TryGetValue(element, out var axis) ? axis.Apply(value) : value;
}
