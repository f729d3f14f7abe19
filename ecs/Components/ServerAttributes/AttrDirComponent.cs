/*
 * Opens a direction vector by index: 0, 1 and 2 stand for X, Y and Z, so index 1 reads Value.Y and
 * index 3 throws.
 */
namespace Orvex.ZGame;

public partial struct AttrDirComponent
{
    public float this[int index]
    {
        readonly get => index switch
        {
            0 => Value.X,
            1 => Value.Y,
            2 => Value.Z,
            _ => throw new IndexOutOfRangeException(),
        };
        // Changes one axis and leaves the other two as they were.
        set
        {
            switch (index)
            {
                case 0: Value.X = value; break;
                case 1: Value.Y = value; break;
                case 2: Value.Z = value; break;
                default: throw new IndexOutOfRangeException();
            }
        }
    }
}
