/*
 * Makes Value read and write the toy's State field directly.
 */
namespace Orvex.ZGame;

public partial struct AttrToyStateComponent
{
    public int Value
    {
        readonly get => State;
        set => State = value;
    }
}
