namespace VeltEngine;

public sealed partial class Camera
{
    Matrix4x4? projection, worldToCamera;
    Matrix4x4? unjittered;

    /// <summary>Once set it stays, whatever the other settings say, until <see cref="ResetProjection"/>.</summary>
    public Matrix4x4 Projection { get => projection ?? OwnProjection; set => projection = value; }
    public Matrix4x4 UnjitteredProjection { get => unjittered ?? Projection; set => unjittered = value; }

    /// <summary>Turns the z axis round: in view space the camera looks along -z. A set one stays like the projection.</summary>
    public Matrix4x4 WorldToCamera
    {
        get => worldToCamera ?? Matrix4x4.Scale(new Vector3(1, 1, -1)) * Matrix4x4.Trs(Transform.Position, Transform.Rotation, Vector3.One).Inverse;
        set => worldToCamera = value;
    }

    public Matrix4x4 CameraToWorld => WorldToCamera.Inverse;

    public void ResetProjection() => projection = unjittered = worldToCamera = null;

    /// <summary>The projection with its near plane replaced, for mirrors and portals.</summary>
    public Matrix4x4 ObliqueProjection(Vector4 cameraSpacePlane)
    {
        var p = Projection;
        var corner = p.Inverse * new Vector4(MathF.Sign(cameraSpacePlane.X), MathF.Sign(cameraSpacePlane.Y), 1, 1);
        var scaled = cameraSpacePlane * (2 / Vector4.Dot(cameraSpacePlane, corner));
        p.SetRow(2, scaled - p.GetRow(3));
        return p;
    }

    Matrix4x4 OwnProjection => orthographic_
        ? Matrix4x4.Ortho(-orthoSize_ * Aspect, orthoSize_ * Aspect, -orthoSize_, orthoSize_, near_, far_)
        : Matrix4x4.Perspective(fieldOfView_, Aspect, near_, far_);

    /// <summary>0 to 1 over the viewport, from the bottom left; z is the distance along the view.</summary>
    public Vector3 WorldToViewport(Vector3 p)
    {
        var view = WorldToCamera.MultiplyPoint3x4(p);
        var clip = Projection * new Vector4(view.X, view.Y, view.Z, 1);
        return new Vector3(clip.X / clip.W * 0.5f + 0.5f, clip.Y / clip.W * 0.5f + 0.5f, -view.Z);
    }

    /// <summary>In pixels of the target.</summary>
    public Vector3 WorldToScreen(Vector3 p)
    {
        var (v, r) = (WorldToViewport(p), PixelRect);
        return new Vector3(r.X + v.X * r.Width, r.Y + v.Y * r.Height, v.Z);
    }

    /// <summary>The point at a distance along the view, seen at a pixel.</summary>
    public Vector3 ScreenToWorld(Vector3 p)
    {
        var near = Unproject(p, -1);
        var far = Unproject(p, 1);
        var t = (-p.Z - near.Z) / (far.Z - near.Z);
        return CameraToWorld.MultiplyPoint3x4(Vector3.LerpUnclamped(near, far, t));
    }

    /// <summary>From the near plane through a pixel.</summary>
    public Ray ScreenToRay(Vector3 p)
    {
        var toWorld = CameraToWorld;
        var start = toWorld.MultiplyPoint3x4(Unproject(p, -1));
        return new Ray(start, (toWorld.MultiplyPoint3x4(Unproject(p, 1)) - start).Normalized);
    }

    /// <summary>False when nothing can be seen: the viewport has no area.</summary>
    public bool TryGetCullingParameters(out CullingParameters p)
    {
        p = new CullingParameters
        {
            Camera = this, CullingMask = cullingMask_, PlaneCount = 6, MaxVisibleLights = int.MaxValue, ShadowDistance = far_,
            Options = CullingOptions.Occlusion | CullingOptions.Lighting | CullingOptions.ReflectionProbes | CullingOptions.ShadowCasters,
        };
        FrustumPlanes.Of(this, frustum);
        for (var i = 0; i < frustum.Length; i++)
            p.SetPlane(i, frustum[i]);
        return PixelWidth > 0 && PixelHeight > 0;
    }
    static readonly Plane[] frustum = new Plane[6];

    /// <summary>Distance along the view.</summary>
    internal float DepthOf(Vector3 p) => -WorldToCamera.MultiplyPoint3x4(p).Z;

    Vector3 Unproject(Vector3 pixel, float depth)
    {
        var r = PixelRect;
        return Projection.Inverse.MultiplyPoint(new Vector3((pixel.X - r.X) / r.Width * 2 - 1, (pixel.Y - r.Y) / r.Height * 2 - 1, depth));
    }
}
