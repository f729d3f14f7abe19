namespace VeltEngine;

/// <summary>A number that clips give a course and that code reads by its name; 0 where no clip has it.</summary>
sealed class AnimatedNumber : AnimatedMember
{
    public float Value { get; private set; }

    public override void Write(in Vector4 value) => Value = value.X;
}
