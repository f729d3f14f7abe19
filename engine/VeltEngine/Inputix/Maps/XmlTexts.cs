using System.Xml;
using System.Xml.Linq;

namespace Inputix;

/// <summary>Stored texts come from outside: whatever is wrong with one, it is none.</summary>
static class XmlTexts
{
    public static XElement? Read(string text, string name)
    {
        try
        {
            return XElement.Parse(text) is var root && root.Name == name ? root : null;
        }
        catch (XmlException)
        {
            return null;
        }
    }

    /// <summary>Null unless every number of the element can be read.</summary>
    public static T? Try<T>(Func<T> read) where T : class
    {
        try
        {
            return read();
        }
        catch (Exception e) when (e is FormatException or OverflowException or ArgumentException)
        {
            return null;
        }
    }
}
