/*
 * Turns a light's culling results into the matrices, bias and texture square that its shadow map
 * is drawn with and later read by. An Extract method or LookAtCharacters gives view and
 * projection, GetShadowBias takes the size of a texel from that projection,
 * SetupShadowCasterConstantBuffer hands the bias to the shaders, and then RenderShadowSlice draws.
 * Nothing is remembered between calls: results lie in the caller's ZShadowSliceData or in shader
 * globals, which the next light overwrites. The same view and projection must serve for drawing
 * and for GetShadowTransform, or receivers look up the wrong texel.
 */
namespace Halvor.Rendering;

/// <summary>What all shadow maps need: textures, the light's matrices, biases, and drawing a square of a map.</summary>
public static class ZShadowUtils
{
    /// <summary>Soft edges look farther to the sides.</summary>
    const float SoftBias = 2.5f;
    /// <summary>
    /// Depth offset that grows with a triangle's tilt towards the light. The device applies it
    /// while casters are drawn, on top of the world-space shift from GetShadowBias.
    /// </summary>
    const float SlopeBias = 2.5f;
    /// <summary>From this share of the squared distance on shadows fade out.</summary>
    const float FadeStart = 0.9f;
    // The added angle is small enough not to be seen.
    const float AddedPitch = 6.2831855f, LeastPitch = 45, MostPitch = 135, CharacterDepth = 100;

    static readonly int _LightDirection = Shader.PropertyId("_LightDirection"), _LightPosition = Shader.PropertyId("_LightPosition"), _ShadowBias = Shader.PropertyId("_ShadowBias"),
        _MainLightShadowParams = Shader.PropertyId("_MainLightShadowParams");

    /// <summary>From -1..1 to 0..1 on all axes.</summary>
    static readonly Matrix4x4 toTexture = Matrix4x4.Trs(Vector3.One * 0.5f, Quaternion.Identity, Vector3.One * 0.5f);

    public static RenderTexture CreateShadowTexture(string name, int width, int height, int bits) => CreateShadowTexture(name, width, height, bits, RenderTextureFormat.Shadowmap);

    /// <param name="format">Shadow maps are compared, plain depth is read as it is.</param>
    public static RenderTexture CreateShadowTexture(string name, int width, int height, int bits, RenderTextureFormat format) => Create(name, new RenderTextureDescriptor
    {
        Width = width, Height = height, DepthBits = bits, ShadowCompare = format == RenderTextureFormat.Shadowmap,
    });

    public static RenderTexture CreateShadowTextureArray(string name, int width, int height, int bits, int count) =>
        CreateShadowTextureArray(name, width, height, bits, count, RenderTextureFormat.Shadowmap);

    public static RenderTexture CreateShadowTextureArray(string name, int width, int height, int bits, int count, RenderTextureFormat format) => Create(name, new RenderTextureDescriptor
    {
        Width = width, Height = height, DepthBits = bits, ShadowCompare = format == RenderTextureFormat.Shadowmap, Dimension = TextureDimension.Tex2DArray, Slices = count,
    });

    /// <summary>A sun's only cascade, which has a texture of its own.</summary>
    /// <returns>False when nothing casts a shadow there.</returns>
    public static bool ExtractDirectionalLightMatrix(CullingResults cullResults, int shadowLightIndex, int shadowmapResolution, float shadowNearPlane,
        out Vector4 cascadeSplitDistance, ref ZShadowSliceData slice) =>
        Extract(cullResults, default, 1, shadowLightIndex, 0, shadowmapResolution, shadowNearPlane, out cascadeSplitDistance, ref slice);

    /// <summary>One cascade of a sun. All stand side by side in a texture of the given size.</summary>
    public static bool ExtractDirectionalLightMatrix(ZShadowSettings settings, CullingResults cullResults, Vector3 cascadesSplit, int cascadesCount, int shadowLightIndex, int cascadeIndex,
        int shadowmapWidth, int shadowmapHeight, float shadowNearPlane, out Vector4 cascadeSplitDistance, ref ZShadowSliceData slice) =>
        ExtractDirectionalLightMatrix(settings, cullResults, cascadesSplit, cascadesCount, shadowLightIndex, cascadeIndex, shadowmapWidth, shadowmapHeight, shadowNearPlane, true, out cascadeSplitDistance, ref slice);

    /// <param name="transformScaleOffset">Whether the matrix leads to the cascade's place beside the others.</param>
    /// <returns>False when nothing casts a shadow there.</returns>
    public static bool ExtractDirectionalLightMatrix(ZShadowSettings settings, CullingResults cullResults, Vector3 cascadesSplit, int cascadesCount, int shadowLightIndex, int cascadeIndex,
        int shadowmapWidth, int shadowmapHeight, float shadowNearPlane, bool transformScaleOffset, out Vector4 cascadeSplitDistance, ref ZShadowSliceData slice)
    {
        // The square's side comes from the settings, while the width and height given are those of
        // the whole texture and serve below as divisors.
        var found = Extract(cullResults, cascadesSplit, cascadesCount, shadowLightIndex, cascadeIndex, settings.shadowmapResolution, shadowNearPlane, out cascadeSplitDistance, ref slice);
        // With a single cascade the matrix may go on covering 0..1 of the texture. Otherwise it is
        // squeezed into its square: at a resolution of 1024 in a 4096 x 1024 texture, cascade 2
        // has offsetX 2048, so x is scaled by 0.25 and moved by 0.5 and lands in 0.5..0.75, while
        // y stays 0..1.
        if (settings.cascadesCount > 1 && transformScaleOffset)
            ApplySliceTransform(ref slice, shadowmapWidth, shadowmapHeight);
        // The slice is filled in even when this is false, so callers must look at the result and
        // not at the matrices.
        return found;
    }

    public static bool ExtractSpotLightMatrix(CullingResults cullResults, int shadowLightIndex, out Matrix4x4 shadowMatrix, out Matrix4x4 viewMatrix, out Matrix4x4 projMatrix, out ShadowSplitData splitData)
    {
        // The light's index is that of the culling results. The out values are set in both cases,
        // and the shadow matrix is computed from them even when nothing was found.
        var found = cullResults.SpotShadow(shadowLightIndex, out viewMatrix, out projMatrix, out splitData);
        shadowMatrix = GetShadowTransform(projMatrix, viewMatrix);
        return found;
    }

    public static bool ExtractPointLightMatrix(CullingResults cullResults, int shadowLightIndex, CubeFace cubemapFace, float fovBias,
        out Matrix4x4 shadowMatrix, out Matrix4x4 viewMatrix, out Matrix4x4 projMatrix, out ShadowSplitData splitData)
    {
        var found = cullResults.PointShadow(shadowLightIndex, cubemapFace, fovBias, out viewMatrix, out projMatrix, out splitData);
        // Negating the second row turns the face upside down, which also reverses the winding of
        // its triangles. It has to happen before the shadow matrix is built, and the turned view
        // is what the caller gets, so that drawing and reading agree on which way is up.
        viewMatrix.SetRow(1, viewMatrix.GetRow(1) * -1);
        shadowMatrix = GetShadowTransform(projMatrix, viewMatrix);
        return found;
    }

    /// <summary>
    /// Read from right to left: world to light, light to clip space, clip space to 0..1. The
    /// projection is the first argument and the view the second; both are matrices, so the compiler
    /// won't notice a swap.
    /// </summary>
    public static Matrix4x4 GetShadowTransform(in Matrix4x4 proj, in Matrix4x4 view) => toTexture * (proj * view);

    /// <summary>Moves the slice's matrix into its square of a larger texture.</summary>
    public static void ApplySliceTransform(ref ZShadowSliceData slice, int atlasWidth, int atlasHeight) => slice.shadowTransform = Matrix4x4.Trs(
        new Vector3(slice.offsetX / (float)atlasWidth, slice.offsetY / (float)atlasHeight), Quaternion.Identity,
        new Vector3(slice.resolution / (float)atlasWidth, slice.resolution / (float)atlasHeight, 1)) * slice.shadowTransform;

    /// <summary>The sun's view of characters in a box round the origin. Their shadows never get long.</summary>
    /// <param name="reach">Half of the box.</param>
    /// <returns>Half of the view.</returns>
    public static float LookAtCharacters(Vector3 sunAngles, Vector3 reach, out Quaternion turn, out Matrix4x4 view, out Matrix4x4 proj)
    {
        // Angles are in degrees. Repeat brings negative ones into 0..360 before the clamp: a pitch
        // of 30 becomes 36.28 and is raised to 45, 90 becomes 96.28 and stays, -10 becomes 350,
        // then 356.28, and is lowered to 135. At either limit a shadow on level ground is as long
        // as its caster is tall.
        turn = Quaternion.Euler(Math.Clamp(Mathf.Repeat(sunAngles.X, 360) + AddedPitch, LeastPitch, MostPitch), sunAngles.Y, sunAngles.Z);
        var (toLight, half) = (Quaternion.Inverse(turn), 0f);
        // Four corners are enough, since the other four are their negatives and have the same
        // absolute values. The two low bits of the counter choose the signs of Y and Z.
        for (var corner = 0; corner < 4; corner++)
        {
            var own = toLight * new Vector3(reach.X, (corner & 1) == 0 ? reach.Y : -reach.Y, (corner & 2) == 0 ? reach.Z : -reach.Z);
            // Depth counts as well as width and height, so the square holds the box's largest
            // extent along the light's axes. For a reach of 1, 2, 1 and a final pitch of 90
            // without yaw or roll, the height of 2 falls on the depth axis and half becomes 2.
            half = MathF.Max(half, MathF.Max(MathF.Abs(own.X), MathF.Max(MathF.Abs(own.Y), MathF.Abs(own.Z))));
        }
        // The light looks along +Z, but a view matrix looks along -Z, hence the flip after the
        // turn. The view stays at the origin, in the middle of the box.
        view = Matrix4x4.Scale(new Vector3(1, 1, -1)) * Matrix4x4.Trs(default, toLight, Vector3.One);
        // The near plane is negative because characters stand on both sides of the origin; casters
        // up to 100 units before or behind it are kept.
        proj = Matrix4x4.Ortho(-half, half, -half, half, -CharacterDepth, CharacterDepth);
        return half;
    }

    /// <summary>How far casters move away from the light and along their normals, in world units.</summary>
    public static Vector4 GetShadowBias(ZShadowSettings settings, in VisibleLight light, int lightIndex, in Matrix4x4 lightProjectionMatrix, float shadowResolution)
    {
        // A negative index means the light is not among the visible ones. The zero bias returned
        // leaves casters where they are.
        if (lightIndex < 0)
        {
            ZDebug.LogWarning($"{lightIndex} is not a valid light index.");
            return default;
        }
        // Size of the view in world units, to be divided by the resolution. An orthographic M00 is
        // 2 / width, so a directional light gives its full width: 1/32 means 64. A spot light
        // gives the radius of its cone at the end of its range, a point light its range. Other
        // types give 0 and so end with no bias.
        var size = light.Type switch
        {
            VeltEngine.LightType.Directional => 2 / lightProjectionMatrix.M00,
            VeltEngine.LightType.Spot => MathF.Tan(light.SpotAngle * 0.5f * Mathf.Deg2Rad) * light.Range,
            VeltEngine.LightType.Point => light.Range,
            _ => 0,
        };
        if (light.Type is VeltEngine.LightType.Area or VeltEngine.LightType.Disc)
            ZDebug.LogWarning("Only directional, spot and point lights cast shadows.");
        var texel = size / shadowResolution;
        // Soft edges need both the setting and the light's own choice. A wider filter reads texels
        // farther from the point, so the bias grows with it.
        if (settings.supportsSoftShadows && light.Light is { Shadows: LightShadowMode.Soft })
            texel *= SoftBias;
        // Minus signs push casters away from the light and inwards along their normals. A view 64
        // wide at a resolution of 1024 has texels of 0.0625; with a depth bias of 1 that gives
        // -0.0625, or -0.15625 with soft edges. Point lights get no shift along normals.
        return new Vector4(-settings.shadowDepthBias * texel, light.Type == VeltEngine.LightType.Point ? 0 : -settings.shadowNormalBias * texel);
    }

    /// <summary>
    /// These are globals, so this must be recorded before the light's casters are drawn and again
    /// for each further light.
    /// </summary>
    public static void SetupShadowCasterConstantBuffer(CommandList cmd, in VisibleLight light, Vector4 shadowBias)
    {
        cmd.SetGlobalVector(_ShadowBias, shadowBias);
        // Negated so that it points from the surface to the light, which is why the bias above
        // carries minus signs.
        cmd.SetGlobalVector(_LightDirection, light.Forward * -1);
        cmd.SetGlobalVector(_LightPosition, new Vector4(light.Position.X, light.Position.Y, light.Position.Z, 1));
    }

    /// <summary>Strength, softness, and two numbers that turn a squared distance into 0 where the fade begins and 1 where shadows end.</summary>
    public static Vector4 GetMainLightShadowParams(ZShadowSettings settings, float shadowStrength)
    {
        // For a distance of 50, end is 2500 and start 2250, which gives a factor of 0.004 and an
        // offset of -9. A squared distance of 2375 then yields 0.5. Measured plainly, the fade
        // begins at about 47.4, since 0.9 is a share of the square. The distance must be above
        // zero, as both numbers are divided by end - start.
        var end = settings.shadowDistance * settings.shadowDistance;
        var start = end * FadeStart;
        return new Vector4(shadowStrength, settings.supportsSoftShadows ? 1 : 0, 1 / (end - start), -start / (end - start));
    }

    public static void SetupShadowReceiverConstantBuffer(CommandList cmd, Vector4 mainLightShadowParams) => cmd.SetGlobalVector(_MainLightShadowParams, mainLightShadowParams);

    /// <summary>Draws the casters into the slice's square of the bound texture.</summary>
    public static void RenderShadowSlice(CommandList cmd, in ZShadowSliceData slice, in ShadowDrawingSettings settings, in Matrix4x4 proj, in Matrix4x4 view, List<HomeWindowRenderer>? windows = null)
    {
        // The viewport comes from the slice, but the matrices are the arguments, so the caller
        // must pass those that belong to this slice.
        cmd.SetViewport(new Rect(slice.offsetX, slice.offsetY, slice.resolution, slice.resolution));
        RenderShadowSliceNoOffset(cmd, settings, proj, view, slice.terrainView, windows);
    }

    public static void RenderShadowSliceNoOffset(CommandList cmd, in ShadowDrawingSettings settings, in Matrix4x4 proj, in Matrix4x4 view, int terrainView = -1, List<HomeWindowRenderer>? windows = null)
    {
        // The offset is device state and would shift later draws too, so the last line of the
        // method sets it back to zero.
        cmd.SetDepthBias(1, SlopeBias);
        cmd.SetViewProjection(view, proj);
        cmd.Clear(ClearFlag.Depth, default);
        if (windows is not null)
            foreach (var window in windows)
                cmd.DrawMesh(window.rendererMesh, window.localToWorldMatrix, window.rendererMaterial, 0, window.passIndex);
        cmd.DrawShadows(settings);
        // The number is the one AddShadowCullMVP gave out. With -1, the default, no ground is
        // drawn.
        ZTerrainGpuBuilder.Instance.DrawShadow(cmd, terrainView);
        cmd.SetDepthBias(0, 0);
    }

    static bool Extract(CullingResults seen, Vector3 splits, int count, int light, int index, int resolution, float nearPlane, out Vector4 sphere, ref ZShadowSliceData slice)
    {
        // The slice is passed by ref because just a part of it is filled here: terrainView keeps
        // what the caller put there.
        var found = seen.DirectionalShadow(light, index, count, splits, resolution, nearPlane, out slice.viewMatrix, out slice.projectionMatrix, out slice.splitData);
        sphere = slice.splitData.CullingSphere;
        // Has to follow the call above, which replaces the whole split data.
        slice.splitData.CascadeBlend = 0.6f;
        (slice.resolution, slice.offsetX, slice.offsetY) = (resolution, index * resolution, 0);
        // Covers the whole 0..1 for now. ApplySliceTransform multiplies onto this matrix, so it
        // may run once after each extraction; a second run would shrink it again.
        slice.shadowTransform = GetShadowTransform(slice.projectionMatrix, slice.viewMatrix);
        return found;
    }

    /// <summary>
    /// Allocates on the device at once and not at first use. No reference is kept here, so
    /// releasing the texture is up to the caller.
    /// </summary>
    static RenderTexture Create(string name, in RenderTextureDescriptor descriptor)
    {
        var texture = new RenderTexture(descriptor) { Name = name };
        texture.Create();
        return texture;
    }
}
