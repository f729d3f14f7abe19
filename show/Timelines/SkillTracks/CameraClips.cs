using Orvex.ZGame;

namespace Magic;

// Clips that carry what the game's camera and its lights do.

public sealed class CameraTrack : TrackAssetEx<RecordBehaviour<CameraData>>;
public sealed class CameraShake : PlayableAssetEx<RecordBehaviour<CameraData>>;

public sealed class DefendCameraTrack : TrackAssetEx<RecordBehaviour<CameraData>>;
public sealed class DefendCameraShake : PlayableAssetEx<RecordBehaviour<CameraData>>;

public sealed class CameraBloomTrack : TrackAssetEx<RecordBehaviour<CameraBloomData>>;
public sealed class CameraBloom : PlayableAssetEx<RecordBehaviour<CameraBloomData>>;

public sealed class CameraScanLineTrack : TrackAssetEx<RecordBehaviour<CameraScanLineData>>;
public sealed class CameraScanLineClip : PlayableAssetEx<RecordBehaviour<CameraScanLineData>>;

public sealed class CameraFovTrack : TrackAssetEx<RecordBehaviour<CameraFovData>>;
public sealed class CameraFov : PlayableAssetEx<RecordBehaviour<CameraFovData>>;

public sealed class CameraLagTrack : TrackAssetEx<RecordBehaviour<CameraLagData>>;
public sealed class CameraLag : PlayableAssetEx<RecordBehaviour<CameraLagData>>;

public sealed class CameraOffsetTrack : TrackAssetEx<RecordBehaviour<CameraOffsetData>>;
public sealed class CameraOffset : PlayableAssetEx<RecordBehaviour<CameraOffsetData>>;

public sealed class CameraImpulseTrack : TrackAssetEx<RecordBehaviour<CameraImpulseData>>;
public sealed class CameraImpulse : PlayableAssetEx<RecordBehaviour<CameraImpulseData>>;

public sealed class FixedLightTrack : TrackAssetEx<RecordBehaviour<FixedLightData>>;
public sealed class FixedLight : PlayableAssetEx<RecordBehaviour<FixedLightData>>;

public sealed class FootLightTrack : TrackAssetEx<RecordBehaviour<FootLightData>>;
public sealed class FootLightClip : PlayableAssetEx<RecordBehaviour<FootLightData>>;
