namespace Quillmark;

/// <summary>Runs effects of skills, cards and cannons, projectiles and particles.</summary>
public sealed partial class BattleManager
{
    public List<SMEffect> smEffectList = [];
    public Dictionary<SceneObject, Particle> particleDic = [];
    public string? wallAtkedParticleName;
    public Tween? shakeTweener;

    public SkillEffect? UseSkill(SkillEffect? se)
    {
        if (se == null)
            return null;
        if (se.showName == 2 || se.showName == 1 && (se.master.isBoss || se.master.isHero))
            BattleUI?.ShowSkillNameLabel(se.name, se.master);
        BattleScripts.PlayUseSkill(se.id);
        if (BattleScripts.Word("SkillConfig", se.skillId) is { Length: > 0 } word)
            BattleUI?.BossTalk(word, BattleConst.bossSkillTalkTime);
        return Start(se);
    }

    public MagicEffect? UseMagic(Card magic, Vector3 worldPosition) =>
        StartMagic(magic.id, effect => effect.Init(myCamp, worldPosition, magic), tell: true);

    public MagicEffect? TriggerCardMagic(Card magic, Vector3 worldPosition) => UseMagic(magic, worldPosition);

    public MagicEffect? TriggerCardMagic(PassiveCard magic, Vector3 worldPosition) =>
        StartMagic(magic.id, effect => effect.Init(myCamp, worldPosition, magic), tell: true);

    public MagicEffect? TriggerMagic(EquipTriggerData data, BattleUnit? target, Protagonist protagonist) =>
        StartMagic(data.id, effect => effect.Init(myCamp, target, data, protagonist), tell: false);

    public CannonEffect? UseCannon(Cannon cannon)
    {
        if (Behaviours.CreateCannonEffect(cannon.id) is not { } effect)
            return null;
        effect.Init(cannon);
        BattleSounds.Cannon(effect.master);
        return Start(effect);
    }

    public void RemoveSMEffect(SMEffect se) => smEffectList.Remove(se);

    public void AddParticle(Particle particle) => particleDic[particle.gameObject!] = particle;

    public void DeleteParticle(SceneObject? thing)
    {
        if (thing != null && particleDic.TryGetValue(thing, out var particle))
            particle.deleteTrigger = true;
    }

    public void SuspendAllParticle()
    {
        foreach (var particle in particleDic.Values)
            particle.Suspend();
    }

    public void PlayAllParticle()
    {
        foreach (var particle in particleDic.Values)
            particle.Play();
    }

    public void AddProjectile(Projectile projectile) => allProjectileList.Add(projectile);

    /// <summary>Returns the live list.</summary>
    public List<Projectile> GetAllProjectileList() => allProjectileList;

    public void AddBullet(Projectile bullet) => bulletList.Add(bullet);

    /// <summary>Shakes the camera. A running shake ends first, so that the camera doesn't drift.</summary>
    public void ShakeBattleCamera()
    {
        if (!inUseCamera.Exists() || GameData.onlyLogic || !Display.CanShake)
            return;
        if (shakeTweener is { IsPlaying: true })
            shakeTweener.Complete();
        shakeTweener = Tween.Shake(inUseCamera.Transform, 0.6f, 1f, 10);
    }

    public void ShowWallBeAttacked(TransformPRS sourceT)
    {
        if (WallIsLine && wall != null && wallAtkedParticleName != null)
            BattleCore.AttachParticleToWorldPos(wallAtkedParticleName, new Vector3(wall.position.X, 2.34f, sourceT.position.Z),
                wall.transform.rotation, 5f);
    }

    public void UpdateSMEffectList()
    {
        for (var i = smEffectList.Count - 1; i >= 0; i--)
        {
            // An effect may have taken others off the list.
            if (i >= smEffectList.Count)
                continue;
            var effect = smEffectList[i];
            if (!effect.removeTrigger)
            {
                Guard(effect, static e => e.update());
                continue;
            }
            smEffectList.RemoveAt(i);
            if (effect is SkillEffect cast && cast.master.conjureSkillEffect == cast)
                cast.master.conjureSkillEffect = null;
        }
    }

    public void UpdateAllParticle()
    {
        foreach (var (thing, particle) in particleDic)
        {
            particle.Update();
            // Removing entries is the only change that the enumeration allows.
            if (particle.deleteTrigger)
                particleDic.Remove(thing);
        }
    }

    public void UpdateAllProjectile()
    {
        for (var i = allProjectileList.Count - 1; i >= 0; i--)
        {
            if (i >= allProjectileList.Count)
                continue;
            if (allProjectileList[i].destroyed)
                allProjectileList.RemoveAt(i);
            else
                allProjectileList[i].TimeUpdate();
        }
    }

    MagicEffect? StartMagic(int id, Action<MagicEffect> init, bool tell)
    {
        if (Behaviours.CreateMagicEffect(id) is not { } effect)
            return null;
        init(effect);
        if (tell)
        {
            // Cards that repeat by themselves go on behind the result, where nobody sees them.
            if (!ended)
                BattleScripts.PlayUseCard(id);
            events.Raise(Ev.UseMagic, effect);
        }
        return Start(effect);
    }

    T Start<T>(T effect) where T : SMEffect
    {
        smEffectList.Add(effect);
        effect.HasStarted = true;
        Guard(effect, static e => e.StartUp());
        return effect;
    }

    /// <summary>Runs a step of an effect. An effect that throws is logged and ended; the battle goes on.</summary>
    static void Guard(SMEffect effect, Action<SMEffect> step)
    {
        try
        {
            step(effect);
        }
        catch (Exception e)
        {
            Log.Error($"{effect.GetType().Name} {effect.id} failed and was ended: {e.Message}", e);
            if (effect is SkillEffect cast && cast.master.conjureSkillEffect == cast)
                cast.master.ComeOver();
            effect.RemoveSelf();
        }
    }
}
