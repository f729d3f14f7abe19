/*
 * Receives lists of events for a scene or an entity and sends each event to the method that plays
 * it, chosen by its type number. Single events run inside Try, which logs an exception, so the
 * next event in the list still gets its turn. Scene events reach the other halves of this class or
 * a manager directly; entity events are mostly fired on as events of the entity itself. The
 * handlers rely on that net, since several of them index into the moment's lists without checking
 * the count.
 */
using DAraz;
using Tiderun;
using Zproto;
using Moment = Zproto.EventData;

namespace Orvex.ZGame;

/// <summary>
/// Plays moments that level designers lay out and the server calls: of a scene, or of one of its entities. One that cannot be played
/// leaves the others as they are.
/// </summary>
public static partial class ZEventParser
{
    /// <summary>
    /// A null list does nothing. Events run in list order, with a Try around each one rather than
    /// around the loop.
    /// </summary>
    public static void FireEntityEvents(ZEntity entity, EventDataList? evt)
    {
        if (evt != null)
            foreach (var e in evt.Events)
                TryFire(entity, e);
    }

    public static void FireSceneEvents(EventDataList? evt)
    {
        if (evt != null)
            foreach (var e in evt.Events)
                FireSceneEvent(e);
    }

    /// <summary>
    /// The moment is passed through Try as an argument, which lets the lambda be static and capture
    /// nothing. A type without a case here is ignored without a log.
    /// </summary>
    public static void FireSceneEvent(Moment e) => Try(e, static e =>
    {
        switch ((WorldEventType)e.EventType)
        {
            case WorldEventType.ChangeBgm: ChangeMusic(e); break;
            case WorldEventType.NoticeTip: ShowTip(e); break;
            case WorldEventType.PlayCutScene: PlayCutscene(e); break;
            case WorldEventType.ScreenEffect: ShowScreenEffect(e); break;
            case WorldEventType.NpcBubbleChat: SetNpcBubble(e); break;
            case WorldEventType.SetCamPitch: SetCamera(e); break;
            // Above 0 pauses the camera; 0 or less lets it follow again.
            case WorldEventType.PauseCam: CameraManager.Instance.PauseCameraFollow(e.IntParams[0] > 0); break;
            case WorldEventType.ShowEntryUI: OfferChoices(e); break;
            // The string must be there even to let the player go: an empty one releases him, a
            // missing one throws and is logged.
            case WorldEventType.SwitchPayPointMove: MoveAlongPath(e.StrParams[0]); break;
            case WorldEventType.SetMoveDirLimit: LimitDirections(e); break;
            // The sign decides: positive starts the flow, negative ends it.
            case WorldEventType.PlayFlow: PlayFlow(e.IntParams[0]); break;
            case WorldEventType.VolumeCtrl: SwitchVolumes(e); break;
            case WorldEventType.CameraInvoke: CameraInvoke(e); break;
            case WorldEventType.ScreenFade: FadeScreen(e); break;
            case WorldEventType.SwitchCameraTemplate: SwitchCameraTemplate(e); break;
            case WorldEventType.CreateClientEntitiesByGroup: CreateClientEntitiesByGroup(e.IntParams[0]); break;
            case WorldEventType.DeleteClientEntitiesByGroup: RemoveClientEntitiesByGroup(e.IntParams[0]); break;
            case WorldEventType.SetEntityShadowDark: SetEntityShadowDark(e); break;
            case WorldEventType.PlayLevelEffect: PlayLevelEffect(e); break;
            case WorldEventType.NextDungeonCountDown: CountDownNextDungeon(e); break;
            case WorldEventType.BossDBM: UpdateBossDBM(e); break;
            case WorldEventType.PlayLightAnimation: ChangeLamps(e); break;
            case WorldEventType.NpcHandInHand: ZMultActionMgr.Instance.HandInHandWithClientNpc(e.StrParams[0] == "1", e.IntParams[0], e.IntParams[1]); break;
        }
    });

    /// <summary>Nothing hears of it.</summary>
    public static void OnConditionEvent(EGlobalConditionType evtType, int status) { }

    /// <summary>
    /// Needs the caller's Try, as the cases index into the lists and may throw.
    /// </summary>
    static void FireEntityEvent(ZEntity entity, Moment e)
    {
        switch ((EntEventType)e.EventType)
        {
            case EntEventType.HudChat:
                var talk = OnHudTalkData.Default with { CfgId = e.IntParams[0], Duration = e.FloatParams[0], TalkType = EHudTalkType.ChatBubble };
                // The second float is optional; without it the talk keeps the FloatParam of the
                // default.
                GlobalBroker.GetPublisher<OnHudTalkEvent>().Publish(new(entity, e.FloatParams.Count > 1 ? talk with { FloatParam = e.FloatParams[1] } : talk));
                break;
            // An animation can be named by state number or by clip name. The number wins if both
            // are given, and with neither nothing is played.
            case EntEventType.PlayAnim when e.IntParams.Count > 0:
                entity.FireEvent(EEventLocalType.PlayAnimState, e.IntParams[0]);
                break;
            case EntEventType.PlayAnim when e.StrParams.Count > 0:
                entity.FireEvent(EEventLocalType.PlayAnimClip, e.StrParams[0]);
                break;
            case EntEventType.PlayAudio:
                entity.FireEvent(EEventLocalType.PlayAudio, AudioEventData.Get(e.StrParams[0], e.IntParams[0] > 0));
                break;
            case EntEventType.EventPlayEffect:
                PlayEffect(entity, e);
                break;
        }
    }

    /// <summary>
    /// Entity and moment travel as one tuple, because Try takes a single value and the static
    /// lambda can't capture.
    /// </summary>
    static void TryFire(ZEntity entity, Moment e) => Try((entity, e), static of => FireEntityEvent(of.entity, of.e));

    /// <summary>
    /// Catches what play throws while it runs. Flows and cutscenes are async and let go with
    /// Forget, so what fails inside their tasks doesn't arrive here. Steps done before an exception
    /// are not undone.
    /// </summary>
    static void Try<T>(T moment, Action<T> play)
    {
        try
        {
            play(moment);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }
}
