namespace Quillmark;

/// <summary>
/// Brahma, slot 1: up to four avatars fight beside him, and explode when they are killed. While he has any, one dies in his stead, and he
/// returns in its place.
/// </summary>
public sealed class UnitSkill105081 : UnitSkill
{
    const int Most = 4;

    public readonly List<BattleUnit> avatarList = [];
    bool hasBegun;

    public override void InitOK()
    {
        On(Ev.TimeUpdate, () =>
        {
            if (hasBegun || master.currentState is not (UnitState.Idle or UnitState.Move or UnitState.Attack))
                return;
            hasBegun = true;
            Summon(null);
            foreach (var avatar in avatarList)
                avatar.targetUnit = master.targetUnit ?? avatar.targetUnit;
        });
        On(Ev.Dead, () =>
        {
            if (avatarList.Count > 0)
                TakePlaceOf(avatarList[Battle.RandomRange(0, avatarList.Count)]);
        });
    }

    /// <summary>Creates an avatar at a unit's place, or near the middle of the field.</summary>
    public void Summon(BattleUnit? target)
    {
        if (skillEffect is not SkillEffect105081 birth)
            return;
        birth.bornPos = target?.position
            ?? Battle.centerPosition + new Vector3(Battle.RandomRange(-10f, 10f), 0f, Battle.RandomRange(-10f, 10f));
        master.ConjureSkillMandatory(birth);
    }

    public void AddAvatar(BattleUnit avatar)
    {
        avatar.events.On(Ev.BeKill, (_, _) => Burst(avatar));
        avatarList.Add(avatar);
        if (avatarList.Count > Most)
            End(avatarList[0]);
    }

    void Burst(BattleUnit avatar)
    {
        Show("Hero_Brahman_baozha", avatar.position);
        foreach (var enemy in Enemies.InCircle(avatar.position, 5f))
            Strike(enemy, Pct(2));
        avatarList.Remove(avatar);
    }

    void TakePlaceOf(BattleUnit avatar)
    {
        var life = avatar.HP;
        End(avatar);
        Revive(master, life, then: () => master.transform.position = avatar.position);
    }

    void End(BattleUnit avatar) => Kill(avatar, evenSteady: true);
}

/// <summary>Creates an avatar without interrupting Brahma, and stays his current cast. Only UnitSkill105081 casts it.</summary>
public sealed class SkillEffect105081 : SkillEffect
{
    public Vector3 bornPos;

    public override bool CanUse() => false;

    public override void StartUp()
    {
        var data = Likeness(master, "Hero_Brahman_black");
        (data.hp, data.atk) = (master.MaxHP * Pct(0), master.ATK * Pct(1));
        var avatar = Battle.CreateOneUnit(master.camp, bornPos, Space.LookRotation(master.transform.forward), data, true, null, false);
        if (avatar != null)
            Sibling<UnitSkill105081>()?.AddAvatar(avatar);
        Show("Hero_Brahman_zhaohuan", bornPos);
    }
}

/// <summary>Brahma's other casts: each creates another avatar, and all avatars take part in it.</summary>
public abstract class BrahmaCast(string blast) : SkillEffect
{
    protected BattleUnit? Anybody => Enemies.OffWall.Random();

    /// <summary>All avatars, and Brahma as the last.</summary>
    protected List<BattleUnit> Selves => [.. Sibling<UnitSkill105081>()?.avatarList ?? [], master];

    public override bool CanUse() => Enemies.OffWall.Any();

    protected void ShowBlast(BattleUnit self) => Show(blast, self.position, seconds: 2f).Over(Enemies.InCircle(self.position, 10f).Area);

    protected void Blast(BattleUnit self)
    {
        ShowBlast(self);
        foreach (var enemy in Enemies.InCircle(self.position, 10f))
            Strike(enemy, Pct(0));
    }
}

/// <summary>Slot 2: Brahma and all avatars hit the enemies around them.</summary>
public sealed class SkillEffect105082() : BrahmaCast("Hero_Brahman_Skill01")
{
    protected override Steps Act()
    {
        Play(1);
        yield return At(1f);

        Commit();
        Sibling<UnitSkill105081>()?.Summon(Anybody);
        yield return At(1.33f);
        foreach (var self in Selves)
            Blast(self);
    }
}

/// <summary>Slot 3: Brahma and all avatars jump to places around one enemy, and each hits the enemies there.</summary>
public sealed class SkillEffect105083() : BrahmaCast("Hero_Brahman_Skill02")
{
    protected override Steps Act()
    {
        Play(2);
        yield return At(0.8f);

        Commit();
        if (Anybody is not { } target)
            yield break;
        master.targetUnit = target;
        var place = target.position;
        Sibling<UnitSkill105081>()?.Summon(target);
        yield return Then(0.5f);
        foreach (var self in Selves)
            ShowBlast(self);
        yield return Then(0.3f);
        foreach (var self in Selves)
        {
            var landing = place + new Vector3(Battle.RandomRange(-10f, 10f), 0f, Battle.RandomRange(-15f, 15f));
            Show("Hero_Brahman_Skill02_1", landing, seconds: 2f);
            if (!self.onWall)
                self.transform.position = landing;
            Blast(self);
        }
    }
}
