using DAraz;
using VeltEngine;

namespace ZPhysx.Velt;

/// <summary>A collider in the form of a mesh, which is loaded by name or given by code.</summary>
public abstract class MeshColliderProxy<M> : BasicShapeColliderProxy, IMeshColliderProxy<M> where M : MeshBase
{
    /// <summary>The name of the file.</summary>
    [SerializeField] string dataSource = "";

    [SerializeField] Bounds localBounds = default;

    M? mesh;
    ZCancelSource? cancelSource;

    public string DataSource { get => dataSource; set => dataSource = value; }

    /// <summary>One given by code takes the place of one that is still on its way. Null removes the collider.</summary>
    public M? Mesh
    {
        get => mesh;
        set
        {
            if (mesh == value)
                return;
            ZCancelSource.Return(ref cancelSource);
            mesh = value;
            RemoveCollider();
            if (value != null)
                OnEnableAgain();
        }
    }

    public override Bounds LocalBounds => localBounds;

    public override Bounds Bounds => GetColliderAllowNull()?.Bounds ?? new(Transform.TransformPoint(localBounds.Center), Vector3.Scale(localBounds.Size, Transform.LossyScale));

    /// <summary>What the size of the scene object is multiplied with.</summary>
    protected virtual Vector3 AdditiveScale => Vector3.One;

    protected Vector3 WorldScale => Vector3.Scale(Transform.LossyScale, AdditiveScale);

    protected override void CreateCollider()
    {
        if (mesh != null)
        {
            base.CreateCollider();

            // So that the mesh goes when nobody uses it any more.
            GetColliderAllowNull()?.ReceiveRemoveCallback();
        }
        else if (dataSource != "" && cancelSource == null && PhysxContext.DefaultScene != null)
            MeshColliderExt.SpawnColliderAsync(this, dataSource).Forget();
    }

    protected override void OnDestroy()
    {
        ZCancelSource.Return(ref cancelSource);
        base.OnDestroy();
    }

    ref ZCancelSource? IMeshColliderProxy<M>.CancelSource => ref cancelSource;

    bool IMeshColliderProxy<M>.IsValid => this;

    void IMeshColliderProxy<M>.ApplyMesh(M? loaded)
    {
        if (loaded == null)
            return;
        mesh = loaded;
        OnEnableAgain();
    }

    /// <summary>The collider comes later than the object was enabled.</summary>
    void OnEnableAgain()
    {
        if (IsActiveAndEnabled)
            OnEnable();
        else
            CreateCollider();
    }
}
