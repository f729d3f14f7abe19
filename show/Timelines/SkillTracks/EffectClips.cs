using Orvex.ZGame;

namespace Magic;

// Clips that carry effects, bullets and lines.

public sealed class EffectTrack : TrackAssetEx<RecordBehaviour<EffectData>>;
public sealed class Effect : PlayableAssetEx<RecordBehaviour<EffectData>>;

public sealed class DefendEffectTrack : TrackAssetEx<RecordBehaviour<EffectData>>;
public sealed class DefendEffect : PlayableAssetEx<RecordBehaviour<EffectData>>;

public sealed class EffectReplaceTrack : TrackAssetEx<RecordBehaviour<EffectReplaceData>>;
public sealed class EffectReplaceClip : PlayableAssetEx<RecordBehaviour<EffectReplaceData>>;

public sealed class MultiEffectTrack : TrackAssetEx<RecordBehaviour<MultiEffectData>>;
public sealed class MultiEffectClip : PlayableAssetEx<RecordBehaviour<MultiEffectData>>;

public sealed class ParabolaEffectTrack : TrackAssetEx<RecordBehaviour<ParabolaEffectData>>;
public sealed class ParabolaEffectClip : PlayableAssetEx<RecordBehaviour<ParabolaEffectData>>;

public sealed class PullEffectTrack : TrackAssetEx<RecordBehaviour<PullEffectData>>;
public sealed class PullEffect : PlayableAssetEx<RecordBehaviour<PullEffectData>>;

public sealed class StopEffectTrack : TrackAssetEx<RecordBehaviour<StopEffectData>>;
public sealed class StopEffectClip : PlayableAssetEx<RecordBehaviour<StopEffectData>>;

public sealed class SurroundEffectTrack : TrackAssetEx<RecordBehaviour<SurroundEffectData>>;
public sealed class SurroundEffectClip : PlayableAssetEx<RecordBehaviour<SurroundEffectData>>;

public sealed class WeaponEffectTrack : TrackAssetEx<RecordBehaviour<WeaponEffectData>>;
public sealed class WeaponEffect : PlayableAssetEx<RecordBehaviour<WeaponEffectData>>;

public sealed class WarningEffectTrack : TrackAssetEx<RecordBehaviour<WarningEffectData>>;
public sealed class WarningEffectClip : PlayableAssetEx<RecordBehaviour<WarningEffectData>>;

public sealed class ChemicalEffectTrack : TrackAssetEx<RecordBehaviour<ChemicalEffectData>>;
public sealed class ChemicalEffect : PlayableAssetEx<RecordBehaviour<ChemicalEffectData>>;

public sealed class BulletTrack : TrackAssetEx<RecordBehaviour<BulletData>>;
public sealed class Bullet : PlayableAssetEx<RecordBehaviour<BulletData>>;

public sealed class LineRendererTrack : TrackAssetEx<RecordBehaviour<LineRendererData>>;
public sealed class LineRenderer : PlayableAssetEx<RecordBehaviour<LineRendererData>>;
