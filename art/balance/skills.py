"""The tables of the soldiers' attacks and their projectiles."""
from kinds import Kind


def special_id(kind):
    return 100 + kind.number if kind.special else 0


def tables(sound_ids):
    skills = {**{kind.number: kind.skill for kind in Kind},
              **{special_id(kind): kind.special for kind in Kind if kind.special}}
    yield "ArmySkillCfg", [_skill(row, skill, {"": 0, **sound_ids}) for row, skill in skills.items()]
    yield "BulletCfg", [_shot(shot) for shot in sorted({skill.shot for skill in skills.values() if skill.shot})]


def _skill(row, skill, sound_ids):
    has_shot, area = bool(skill.shot), skill.area
    return {
        "id": row, "name": skill.name, "ani": 0, "ActionSound": sound_ids[skill.sound],
        "ActionSoundTime": skill.time if skill.sound else 0, "Range": 2 if area or skill.second_blow else 1,
        "Bullet": skill.shot.number if has_shot else 0, "BulletTime": skill.time if has_shot else 0, "Dmg": [],
        "ImpactTime": 0 if has_shot else skill.time, "LastDmg": "", "LastDmgTime": 0,
        "LastDmgCount": int(skill.second_blow > 0), "LastDmgInterval": skill.second_blow, "TargetRelation": 0,
        "Length": area.side if area else 0, "Width": area.side if area else 0, "RangeStyle": area.where if area else 0,
        "TargetLim": area.most if area else 1,
        "AttackEffect": f"Assets/Effects/Hits/{skill.hit}.prefab" if skill.hit else "",
        "AttackEffectSound": sound_ids[skill.hit_sound], "AttackEffectMange": skill.show,
    }


def _shot(shot):
    return {"id": shot.number, "Position": [0, shot.height, 0], "Style": 1 if shot.seconds else 2,
            "Parma1": shot.speed, "Parma2": shot.seconds, "BulletEffect": f"Assets/Effects/Shots/{shot.effect}.prefab",
            "BulletSound": 0}
