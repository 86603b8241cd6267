namespace Quillmark;

/// <summary>A roll of two dice for the scripts: the dice show while they roll, and the callback comes when they lie still.</summary>
public sealed class rollSender : Component
{
    public TextureWidget thetexture;
    public RollDiceManager theM;
    Action? endCallBack;

    protected override void OnFirstFrame() => thetexture.SceneObject.Active = false;

    public void RollDice(int num1, int num2, Action? callBack)
    {
        // A refused roll must not take the running one's callback.
        if (!theM.IsBusy)
        {
            theM.autoContinue = true;
            endCallBack = callBack;
            (theM.rollStarted, theM.rollEnded) = (OnRollStart, OnRollEnd);
        }
        theM.RollTheDiceForPrepare([num1, num2]);
    }

    void OnRollStart()
    {
        Log.Info("roll start");
        thetexture.SceneObject.Active = true;
    }

    void OnRollEnd()
    {
        Log.Info("roll end");
        thetexture.SceneObject.Active = false;
        endCallBack?.Invoke();
    }
}
