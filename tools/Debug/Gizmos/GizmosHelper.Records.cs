/*
 * Holds the last sent values of each shape and knows how to draw them. GizmoStore creates these
 * objects and calls Show, which sets the color and then runs the Draw of the concrete type. Simple
 * shapes add their lines directly, the others hand their fields to the drawing methods of
 * GizmosHelper.
 */
using VeltEngine;

namespace Orvex.Utility;

// What is known of each kind of shape.
public sealed partial class GizmosHelper
{
    public abstract class Gizmo
    {
        public Color Color;

        internal void Show()
        {
            // The color comes first because Point, Ray and Line add lines without setting one
            // themselves.
            WorldLines.Color = Color;
            Draw();
        }

        /// <summary>
        /// Being private protected and abstract, it keeps other assemblies from deriving shapes of
        /// their own.
        /// </summary>
        private protected abstract void Draw();
    }

    public sealed class Point : Gizmo
    {
        public Vector3 Position;

        private protected override void Draw()
        {
            // Three crossing lines of length 1, each reaching 0.5 to both sides of Position.
            foreach (var axis in (ReadOnlySpan<Vector3>)[Vector3.Up, Vector3.Right, Vector3.Forward])
                WorldLines.Add(Position + axis * 0.5f, Position - axis * 0.5f);
        }
    }

    public sealed class Ray : Gizmo
    {
        public Vector3 Position, Direction;

        private protected override void Draw() => WorldLines.Add(Position, Position + Direction);
    }

    public sealed class Line : Gizmo
    {
        public Vector3 StartPos, EndPos;

        private protected override void Draw() => WorldLines.Add(StartPos, EndPos);
    }

    public sealed class Circle : Gizmo
    {
        public Vector3 Position, Up;
        public float Radius;

        private protected override void Draw() => drawCircleImp(Position, Up, Color, Radius);
    }

    /// <summary>The room between two upright cylinders.</summary>
    public sealed class Loop : Gizmo
    {
        public Vector3 Position, Up;
        public float InnerRadius, OuterRadius, Height;

        private protected override void Draw()
        {
            // A zero center and a scale of one leave position, radii and height as they were sent.
            drawCylinderImp(Position, Vector3.Zero, Vector3.One, Up, InnerRadius, Height, Color);
            drawCylinderImp(Position, Vector3.Zero, Vector3.One, Up, OuterRadius, Height, Color);
        }
    }

    public sealed class Cube : Gizmo
    {
        public Vector3 Position, Up, Forward, Center, Size, Scale;

        private protected override void Draw() => drawCubeImp(Position, Center, Size, Scale, Up, Forward, Color);
    }

    public sealed class Sphere : Gizmo
    {
        public Vector3 Position, Center, Scale;
        public float Radius;

        /// <summary>
        /// The largest absolute scale counts, so the sphere stays round: Radius 2 with Scale (1,
        /// -3, 2) gives 6. The sign still matters for Center, which it mirrors.
        /// </summary>
        private protected override void Draw() =>
            drawSphereImp(Position + Vector3.Scale(Center, Scale), Color, Radius * MathF.Max(MathF.Abs(Scale.X), MathF.Max(MathF.Abs(Scale.Y), MathF.Abs(Scale.Z))));
    }

    public sealed class Capsule : Gizmo
    {
        public Vector3 Position, Center, Scale;
        public float Radius, Height;
        public ECapsuleDirection Direction;
        /// <summary>
        /// Read just when Direction is ECustom.
        /// </summary>
        public Vector3 Dir;

        private protected override void Draw() => drawCapsuleImp(Position, Center, Scale, Direction, Dir, Radius, Height, Color);
    }

    public sealed class Cylinder : Gizmo
    {
        public Vector3 Position, Center, Scale;
        public float Radius, Height;
        public Vector3 Dir;

        private protected override void Draw() => drawCylinderImp(Position, Center, Scale, Dir, Radius, Height, Color);
    }

    public sealed class Sector : Gizmo
    {
        public Vector3 Position, Scale;
        public float Radius, Height;

        /// <summary>In degrees.</summary>
        public float Angle;

        public ECapsuleDirection Direction;
        /// <summary>
        /// Gives the forward direction for any Direction, and for ECustom the axis too.
        /// </summary>
        public Quaternion Rot;

        private protected override void Draw() => drawSectorImp(Position, Scale, Direction, Rot, Radius, Height, Angle, Color);
    }
}
