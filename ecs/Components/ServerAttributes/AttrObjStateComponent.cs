/*
 * Makes Value read and write the object's State field directly.
 */
namespace Orvex.ZGame;

public partial struct AttrObjStateComponent
{
    public int Value
    {
        readonly get => State;
        set => State = value;
    }
}
