/*
 * Gives the widget a material copy that can be changed without touching the shared one, and puts
 * an extra texture or colours into it. UseOwnMaterial makes the copy on first need, and the
 * setters go through it. ClearMaterial gives back the texture and then destroys the copy.
 */
using ZResource;

namespace Orvex.ZUi;

// Extra textures and colours go into a copy of the material that is the widget's alone.
partial class ZRawImage
{
    static readonly int CycleCenter = Shader.PropertyId("_CycleCenter"), CycleSize = Shader.PropertyId("_CycleSize"), CycleRadius = Shader.PropertyId("_CycleRadius");

    /// <summary>
    /// Belongs to the texture load that is running.
    /// </summary>
    ZCancelSource? matCancelSource_;
    Material? instanceMaterial_;
    Texture2D? matExtraTexture_;
    string matTexPropertyName_ = "";

    public void SetMatTexture(string propertyName, string address, Action? callback = null, Action<Exception>? onException = null)
    {
        UseOwnMaterial();
        AsyncSetMatTexture(propertyName, address).Deliver(callback, onException);
    }

    /// <param name="address">Without one the property is emptied.</param>
    public async VeltTask AsyncSetMatTexture(string propertyName, string address)
    {
        // A new call ends the load before it, so the latest request decides the texture.
        ZCancelSource.Return(ref matCancelSource_);
        matCancelSource_ = ZCancelSource.Rent();
        Texture2D? loaded = null;
        try
        {
            if (!string.IsNullOrEmpty(address))
                loaded = await ZResLoader.Instance.LoadAssetAsync<Texture2D>(address, matCancelSource_.CreateToken());
            // Only now is the old texture dropped, so it stays while the new one loads and when
            // that fails. The next line hands the new one to the field and empties loaded, so that
            // the finally block has nothing left to release.
            DropExtraTexture();
            (matExtraTexture_, matTexPropertyName_, loaded) = (loaded, propertyName, null);
            instanceMaterial_!.SetTexture(matTexPropertyName_, matExtraTexture_);
            ZCancelSource.Return(ref matCancelSource_);
        }
        catch (ZCancelException)
        {
            // Whoever cancelled it sets the texture.
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "load sprite {0} error, address={1}", Name, address);
            // Left out on cancellation, as the field may then hold the source of a newer load.
            ZCancelSource.Return(ref matCancelSource_);
        }
        finally
        {
            ZResLoader.Instance.ReleaseAsset(ref loaded);
        }
    }

    public void SetMatInstanceColor(string propertyName, Color color) => UseOwnMaterial().SetColor(propertyName, color);

    /// <summary>Shows only what lies in a circle, where the material can do that.</summary>
    public void SetGeometryClip(Vector2 center, Vector2 size, float radius)
    {
        // Checked before the copy is made, so a material without these properties stays as it is.
        if (!material.Has(CycleCenter) || !material.Has(CycleSize) || !material.Has(CycleRadius))
            return;
        var own = UseOwnMaterial();
        own.SetVector(CycleCenter, new Vector4(center.X, center.Y));
        own.SetVector(CycleSize, new Vector4(size.X, size.Y));
        own.SetFloat(CycleRadius, radius);
    }

    public void SetGray()
    {
        if (garyMaterial_)
            material = garyMaterial_!;
    }

    public void ClearGray()
    {
        if (originalMaterial_)
            material = originalMaterial_!;
    }

    /// <summary>
    /// The copy is taken from the material shown at the first call. Later calls bring the same copy
    /// back, even when another material was shown in between.
    /// </summary>
    Material UseOwnMaterial() => material = instanceMaterial_ ??= new Material(material);

    void DropExtraTexture()
    {
        if (!matExtraTexture_)
            return;
        instanceMaterial_!.SetTexture(matTexPropertyName_, null);
        ZResLoader.Instance.ReleaseAsset(ref matExtraTexture_);
    }

    void ClearMaterial()
    {
        // Has to come before Destroy, because it still writes to the copy.
        DropExtraTexture();
        if (instanceMaterial_)
            Destroy(instanceMaterial_!);
        instanceMaterial_ = null;
    }
}
