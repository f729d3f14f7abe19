/*
 * Fades a material slot from one picture to another: the first texture is the one seen, the second
 * the one to come, and the cross time tells how far the change is. On a Modify event OnChangeEvent
 * asks ZUnionElectronicScreenMgr for an address, Change downloads the photo or finds it in
 * m_TextureDict, SetNextTexture starts the fade, and Update carries it on until the second picture
 * becomes the first. A Reset event for this screen brings the default pictures back. m_TextureDict
 * owns the downloaded photos.
 */
using DAraz;
using Orvex.Scripts;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>A screen in the world that shows photos of the players, one fading into the next.</summary>
public sealed class ZBillboard : VeltBehaviour
{
    const string LCD_SHADER_NAME = "Farshore/Environment/LCD";
    /// <summary>
    /// In seconds. The time goes to the shader undivided, so another value would also change the
    /// range the shader gets, now 0 to 1.
    /// </summary>
    const float FadeTime = 1;

    static readonly int g_BillboardTexture01 = Shader.PropertyId("_BaseMap"), g_BillboardTexture02 = Shader.PropertyId("_Billboard2"), g_BillboardCrossTime = Shader.PropertyId("_Switch01"),
        g_BillboardCustomTex = Shader.PropertyId("_EnableCustomTime");

    public int ElectronicScreenId;
    /// <summary>Shown while there are no photos.</summary>
    public Texture2D? m_DefaultTexture1, m_DefaultTexture2;

    /// <summary>By address. Nothing yet stands for a photo on its way.</summary>
    readonly Dictionary<string, Texture2D?> m_TextureDict = new(8);
    ZEventHandler? onChangeEvent_;
    ZEventHandler<int>? onResetEvent_;
    ZCancelSource? m_CancelSource;
    MarkedSlot? slot;
    Texture? m_NextTexture;
    bool m_IsSwitching;
    float m_CrossTime;

    /// <summary>Whence photos come.</summary>
    internal static Func<string, uint, VeltTask<Texture2D?>> Download { get; set; } = (url, token) => ZDownloadManager.Instance.LoadNextImage(url, token);

    /// <summary>The photo that is shown, or fades away.</summary>
    internal Texture? Shown => slot?.Values.GetTexture(g_BillboardTexture01);

    public void OnChangeEvent()
    {
        if (slot is null)
            return;
        AskForPhotos();
        // The call itself moves the screen on to its next photo, so it is made just once for each
        // change.
        if (ZUnionElectronicScreenMgr.Instance.GetNextTextureStovrUrl(ElectronicScreenId) is { Length: > 0 } address)
            Change(address).Forget();
    }

    public void OnResetEvent(int screenId)
    {
        if (screenId != ElectronicScreenId || slot is null)
            return;
        // What is still on its way belongs to what was shown before.
        ZCancelSource.Return(ref m_CancelSource);
        m_CancelSource = ZCancelSource.Rent();
        (m_CrossTime, m_IsSwitching, m_NextTexture) = (0, false, null);
        // The defaults are in the slot before the photos are destroyed, so the renderers don't go
        // on using a destroyed texture.
        ShowDefaults();
        slot.Values.SetFloat(g_BillboardCustomTex, 0);
        slot.Show();
        ReleaseNativeTextures();
    }

    public void SetNextTexture(Texture2D? texture)
    {
        // A finished fade leaves its photo in the second texture. A screen with a single photo
        // gets the same one each time, finds it there and starts no new fade. Null comes from
        // Change while the photo is still on its way.
        if (slot is null || texture is null || slot.Values.GetTexture(g_BillboardTexture02) == texture)
            return;
        texture.Filter = FilterMode.Bilinear;
        m_NextTexture = texture;
        slot.Values.SetTexture(g_BillboardTexture02, texture);
        (m_CrossTime, m_IsSwitching) = (0, true);
        slot.Values.SetFloat(g_BillboardCrossTime, 0);
        slot.Show();
    }

    public void ReleaseNativeTextures()
    {
        foreach (var photo in m_TextureDict.Values)
            if (photo is not null)
                Destroy(photo);
        m_TextureDict.Clear();
    }

    protected override void Awake()
    {
        (onChangeEvent_, onResetEvent_, m_CancelSource) = (new(OnChangeEvent), new(OnResetEvent), ZCancelSource.Rent());
        slot = MarkedSlot.Find(this, LCD_SHADER_NAME);
    }

    protected override void OnEnable()
    {
        ZWorld.Instance.RegWorldEvent(EEventLocalType.UnionElectronicScreenReset, onResetEvent_!);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.UnionElectronicScreenModify, onChangeEvent_!);
        if (slot is null)
            return;
        ShowDefaults();
        AskForPhotos();
        slot.Show();
    }

    protected override void Update()
    {
        if (!m_IsSwitching)
            return;
        m_CrossTime += Time.DeltaTime;
        if (m_CrossTime > FadeTime)
        {
            (m_CrossTime, m_IsSwitching) = (0, false);
            var before = Shown;
            // The time is back at 0, which shows the first texture, so the new photo must move
            // there in the same step or the old one would flash up again.
            slot!.Values.SetTexture(g_BillboardTexture01, m_NextTexture);
            // Who fades back to the photo that was shown all the time keeps it.
            if (before is not null && before != m_NextTexture)
                Forget(before);
            m_NextTexture = null;
        }
        slot!.Values.SetFloat(g_BillboardCrossTime, m_CrossTime);
        slot.Show();
    }

    /// <summary>
    /// Photos stay in m_TextureDict, so an address that comes up after the screen is enabled again
    /// can do without a download.
    /// </summary>
    protected override void OnDisable()
    {
        (m_IsSwitching, m_NextTexture) = (false, null);
        slot?.Clear();
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.UnionElectronicScreenReset, onResetEvent_!);
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.UnionElectronicScreenModify, onChangeEvent_!);
    }

    protected override void OnDestroy()
    {
        // Comes first, so that a download that ends later destroys its own photo in Change instead
        // of storing it.
        ZCancelSource.Return(ref m_CancelSource);
        ReleaseNativeTextures();
    }

    async VeltTask Change(string address)
    {
        if (m_TextureDict.TryGetValue(address, out var known))
        {
            SetNextTexture(known);
            return;
        }
        m_TextureDict.Add(address, null);
        // Taken before the wait: a reset puts a new source in the field, but this token still
        // belongs to the old one.
        var token = m_CancelSource!.CreateToken();
        Texture2D? photo = null;
        try
        {
            photo = await Download(address, token);
        }
        catch (ZCancelException) { }
        // Whoever cancelled has emptied m_TextureDict as well, and the address may have been asked
        // for anew since. So its entry is left alone and only this photo is destroyed.
        if (ZCancelSource.IsCanceled(token))
        {
            if (photo is not null)
                Destroy(photo);
            return;
        }
        if (photo is null)
        {
            // With the entry gone, the download is tried again when the address next comes up.
            m_TextureDict.Remove(address);
            return;
        }
        m_TextureDict[address] = photo;
        SetNextTexture(photo);
    }

    /// <summary>
    /// Searches by texture, as Update doesn't know the address. The default pictures are not in the
    /// dictionary, so they are never destroyed here. The loop ends with the removal.
    /// </summary>
    void Forget(Texture photo)
    {
        foreach (var (address, texture) in m_TextureDict)
            if (texture == photo)
            {
                m_TextureDict.Remove(address);
                Destroy(photo);
                return;
            }
    }

    /// <summary>
    /// Only fills in the values; the caller must make sure that there is a slot and call Show
    /// afterwards.
    /// </summary>
    void ShowDefaults()
    {
        slot!.Values.SetTexture(g_BillboardTexture01, m_DefaultTexture1);
        slot.Values.SetTexture(g_BillboardTexture02, m_DefaultTexture2);
        slot.Values.SetFloat(g_BillboardCrossTime, 0);
    }

    void AskForPhotos() => slot!.Values.SetFloat(g_BillboardCustomTex, ZUnionElectronicScreenMgr.Instance.GetPhotoCount(ElectronicScreenId) > 0 ? 1 : 0);
}
