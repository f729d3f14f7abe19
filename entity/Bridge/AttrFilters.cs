/*
 * Each class here fixes the value type and parser of AttrFilter, so a concrete filter has only to
 * name its attribute and store the decoded value in SetValue. AttrFilter makes the parser itself
 * with new(), so it needs a public constructor without parameters.
 */
namespace Orvex.ZGame;

public abstract class BoolAttrFilter : AttrFilter<bool, BoolAttrParser>;

public abstract class IntAttrFilter : AttrFilter<int, IntAttrParser>;

public abstract class UIntAttrFilter : AttrFilter<uint, UIntAttrParser>;

public abstract class LongAttrFilter : AttrFilter<long, LongAttrParser>;

public abstract class ULongAttrFilter : AttrFilter<ulong, ULongAttrParser>;

public abstract class FloatAttrFilter : AttrFilter<float, FloatAttrParser>;

public abstract class DoubleAttrFilter : AttrFilter<double, DoubleAttrParser>;

public abstract class StringAttrFilter : AttrFilter<string, StringAttrParser>;

public abstract class Vector2AttrFilter : AttrFilter<Vector2, Vector2AttrParser>;

public abstract class Vector3AttrFilter : AttrFilter<Vector3, Vector3AttrParser>;

public abstract class Vector4AttrFilter : AttrFilter<Vector4, Vector4AttrParser>;

public abstract class QuaternionAttrFilter : AttrFilter<Quaternion, QuaternionAttrParser>;
