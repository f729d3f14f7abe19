/*
 * Holds a list of element maps for one controller, category and layout, and turns it into XML and
 * back. Player reads the list to find which elements move an action. ToXml and FromXml must agree
 * on the names of attributes, since a missing one makes the whole text unreadable.
 */
using System.Xml.Linq;
using VeltEngine;

namespace Inputix;

/// <summary>What the elements of a controller do, for one category of actions in one layout.</summary>
public sealed class ControllerMap(ControllerIdentifier controller, int category, int layout)
{
    const string Root = "map";

    readonly List<ElementMap> elements = [];

    public ControllerIdentifier Controller => controller;
    public int Category => category;
    public int Layout => layout;
    /// <summary>
    /// Not part of the XML, so a map that was read starts out enabled.
    /// </summary>
    public bool IsEnabled { get; internal set; } = true;
    public IReadOnlyList<ElementMap> Elements => elements;

    /// <summary>
    /// Adds without looking for conflicts; callers who care ask Conflicts first.
    /// </summary>
    public void Create(ElementMap element) => elements.Add(element);

    /// <summary>Something else already lies there.</summary>
    public bool Conflicts(ElementMap element) => elements.Exists(other => (other.Element, other.Key, other.Modifier) == (element.Element, element.Key, element.Modifier));

    /// <summary>
    /// Keys are written as numbers, A as 97, so changing a KeyCode value changes what stored maps
    /// mean.
    /// </summary>
    public string ToXml() => new XElement(Root, new XAttribute("category", category), new XAttribute("layout", layout), elements.Select(element => new XElement("element",
        new XAttribute("action", element.Action), new XAttribute("id", element.Element), new XAttribute("key", (int)element.Key), new XAttribute("modifier", (int)element.Modifier),
        new XAttribute("negative", element.IsNegative)))).ToString(SaveOptions.DisableFormatting);

    /// <summary>Null for a text that is none of these.</summary>
    public static ControllerMap? FromXml(ControllerIdentifier controller, string xml) => XmlTexts.Read(xml, Root) is not { } root ? null : XmlTexts.Try(() =>
    {
        // Casting a missing attribute throws ArgumentNullException, which Try turns into null.
        var map = new ControllerMap(controller, (int)root.Attribute("category")!, (int)root.Attribute("layout")!);
        foreach (var element in root.Elements())
            map.Create(new((int)element.Attribute("action")!, (int)element.Attribute("id")!, (KeyCode)(int)element.Attribute("key")!, (KeyCode)(int)element.Attribute("modifier")!, (bool)element.Attribute("negative")!));
        return map;
    });
}
