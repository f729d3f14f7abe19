using DAraz;
using Halvor.Plugins.DownloadResources;
using Orvex;

namespace Halvor.Plugins.Globbin;

partial class GlobbinPlugin
{
    public sealed partial class GlobbinTask : ResourceDownloadTask
    {
        const uint Priority = 5, NotStarted = uint.MaxValue;

        GlobbinTask(string name) : base(name) { }

        /// <summary>0 until the core has it.</summary>
        public ulong TaskID { get; private set; }

        /// <summary>Also files that are there already.</summary>
        public bool ForceSync { get; private init; }

        public bool Resotre { get; private init; }

        /// <summary>Null once the core has them.</summary>
        public List<string>? Files { get; private set; }

        public static GlobbinTask? CreateDownloadTask(List<string>? files, bool forceSync, string name)
        {
            if (files is { Count: > 0 })
                return new(name) { Files = files, ForceSync = forceSync };
            ZDebug.LogError("[GlobbinPlugin]CreateDownloadTask - file list is null or empty!");
            return null;
        }

        public static GlobbinTask CreateResotreTask(string name) => new(name) { Resotre = true };

        public static GlobbinCallback CreateGlobbinCallback() => new();

        public bool StartGlobbinTask()
        {
            if (Status != ResourceDownloadTaskStatus.Initing)
            {
                ZDebug.LogError("[GlobbinPlugin]StartGlobbinTask - Invalid task status:{0}", Status);
                return false;
            }
            if (_globbinMgr == null)
            {
                ZDebug.LogError("[GlobbinPlugin]StartGlobbinTask - Globbin manager is null");
                return false;
            }
            var id = Resotre ? _globbinMgr.StartRestoreFiles(Priority) : _globbinMgr.DownloadBatchList(Files, ForceSync, Priority);
            if (id == None)
            {
                if (Resotre)
                    Fail("StartGlobbinTask - Create globbin restor task failed! Name:" + Name, "Create_Restore_Task_Failed");
                else
                    Fail("DownloadFiles - Create globbin download task failed! Name:" + Name, "Create_Batch_Download_Task_Failed");
                SetStatus(ResourceDownloadTaskStatus.Failed, NotStarted);
                return false;
            }
            ZDebug.LogProduct(Resotre ? $"[GlobbinPlugin]StartGlobbinTask - Create globbin restor task, Name:{Name} ID:{id} "
                : $"[GlobbinPlugin]DownloadFiles - Create globbin download task, Name:{Name} ID:{id} IsForceSync:{ForceSync} ");
            (TaskID, Files) = (id, null);
            _downloadingTasks[id] = this;
            SetProgress(0, 0);
            SetStatus(ResourceDownloadTaskStatus.Downloading, 0);
            return true;
        }

        public override void Pause()
        {
            if (GlobbinPlugin.Pause(this))
                base.Pause();
        }

        public override void Resume()
        {
            if (GlobbinPlugin.Resume(this))
                base.Resume();
        }

        public override void Stop()
        {
            if (GlobbinPlugin.Stop(this))
                base.Stop();
        }
    }
}
