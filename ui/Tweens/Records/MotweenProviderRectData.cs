/*
 * Carries a captured state of a rect in a form that can be serialized. It is filled from a
 * ZProviderRectData or from another record, field by field, and has no logic beyond that.
 */
using MemoryPack;

namespace Orvex.ZUi;

partial class MotweenProviderRectData
{
    [MemoryPackConstructor]
    public MotweenProviderRectData() { }

    public MotweenProviderRectData(ZProviderRectData? source)
    {
        // A null source gives a record with default values, not an error.
        if (source == null)
            return;
        (Alpha, AnchoredPosition, OffsetMax, OffsetMin) = (source.Alpha, source.AnchoredPosition, source.OffsetMax, source.OffsetMin);
        (Position, LocalPosition, AnchoredPosition3D) = (source.Position, source.LocalPosition, source.AnchoredPosition3D);
        (LocalScale, Rotation, LocalRotation) = (source.LocalScale, source.Rotation, source.LocalRotation);
    }

    public void Copy(MotweenProviderRectData? other)
    {
        // Unlike in the constructor, null keeps whatever this record held before.
        if (other == null)
            return;
        (Alpha, AnchoredPosition, OffsetMax, OffsetMin) = (other.Alpha, other.AnchoredPosition, other.OffsetMax, other.OffsetMin);
        (Position, LocalPosition, AnchoredPosition3D) = (other.Position, other.LocalPosition, other.AnchoredPosition3D);
        (LocalScale, Rotation, LocalRotation) = (other.LocalScale, other.Rotation, other.LocalRotation);
    }
}
