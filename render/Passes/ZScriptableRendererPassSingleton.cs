namespace Halvor.Rendering;

/// <summary>A kind of pass that the renderer has once, so that the game can find and switch it by its type.</summary>
public abstract class ZScriptableRendererPassSingleton<T> : ZScriptableRendererPass, ISerializedMaterialsPass where T : ZScriptableRendererPassSingleton<T>
{
    static T? s_Instance;

    [SerializeField] List<Material?> serializedMaterials_ = [];
    Material[] runtimeMaterials_ = [];

    /// <summary>From its first initialization until the renderer goes.</summary>
    public static T? Instance => s_Instance;

    /// <summary>Setting it does nothing while there is no such pass.</summary>
    public static bool IsRuntimeActive
    {
        get => s_Instance is { } pass && pass && pass.isUsable;
        set
        {
            if (s_Instance is { } pass && pass)
                pass.runtimeActive = value;
        }
    }

    /// <summary>It runs in the present frame.</summary>
    internal static bool Runs => IsRuntimeActive && s_Instance!.isConfigureSuccess;

    public List<Material?> SerializedMaterials => serializedMaterials_;
    protected Material? material => runtimeMaterials_.Length > 0 ? runtimeMaterials_[0] : null;
    protected Material[] materials => runtimeMaterials_;

    protected bool CheckMaterial(string shaderName) => CheckMaterials(shaderName);

    /// <summary>One material is needed for each shader.</summary>
    protected bool CheckMaterials(params ReadOnlySpan<string> shaderNames)
    {
        if (serializedMaterials_.Count == shaderNames.Length && !serializedMaterials_.Contains(null))
            return true;
        ZDebug.LogError($"Cannot find [{string.Join(", ", shaderNames!)}] material");
        return false;
    }

    public override void AfterInitialized()
    {
        s_Instance = (T)this;
        runtimeMaterials_ = [.. serializedMaterials_.OfType<Material>()];
    }

    public override void AfterDisposed(bool disposing)
    {
        runtimeMaterials_ = [];
        if (disposing && ReferenceEquals(s_Instance, this))
            s_Instance = null;
    }
}
