/*
 * Derives the ids, names and kinds of custom pad elements from the CustomPadElement enum.
 */
namespace Orvex.ZInput;

/// <summary>What the elements of pads without hardware are.</summary>
public static class CustomPadRegistry
{
    static readonly CustomPadElement[] elements = [.. Enum.GetValues<CustomPadElement>().Where(element => element != CustomPadElement.None)];

    public static IEnumerable<int> AllIds => elements.Select(element => (int)element);

    /// <summary>
    /// An id outside the enum still gets a label, such as #42.
    /// </summary>
    public static string GetName(int id) => elements.Contains((CustomPadElement)id) ? ((CustomPadElement)id).ToString() : $"#{id}";

    /// <summary>
    /// Relies on the axes lying from Zoom up to just before Button1; other ids, unknown ones
    /// included, count as buttons.
    /// </summary>
    public static InputType GetKind(int id) => (CustomPadElement)id is >= CustomPadElement.Zoom and < CustomPadElement.Button1 ? InputType.Axis : InputType.Button;
}
