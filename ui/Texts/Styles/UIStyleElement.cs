/*
 * Adds a dark and a light value to a styled component.
 */
namespace Orvex.ZUi;

[Serializable]
public sealed class UIStyleElement<T> : UIStyleElementBase
{
    public T? DarkData, LightData;
}
