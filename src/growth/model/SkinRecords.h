// The costumes that the player owns, and those worn with each weapon class.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/base/Fields.h"

struct SkinIdList {
    std::array<int, 4> idList{};  // by costume part, from 1; 0: none
    FIELDS(idList)
};

struct SkinEqDataSet {
    std::array<SkinIdList, 6> _eqSkinList;  // by weapon class, from 1
    FIELDS(_eqSkinList)
};

class SkinDataSet {
public:
    std::vector<int> _skinDataList;  // owned, in the order gained
    SkinEqDataSet _skinEqDataSet;
    FIELDS(_skinDataList, _skinEqDataSet)

    void Init() { _skinEqDataSet = {}; }
    void SetEqSkinIdxList(int weaponType, int type, int id) { GetEqSkinIdxList(weaponType).at(size_t(type)) = id; }
    std::array<int, 4>& GetEqSkinIdxList(int weaponType) {
        return _skinEqDataSet._eqSkinList.at(size_t(weaponType)).idList;
    }
    bool IsEq(int weaponType, int type, int id) { return GetEqSkinIdxList(weaponType).at(size_t(type)) == id; }
    bool IsHaveSkin(int id) const;
    void AddSkin(int id, int group, const std::string& at);  // and, unless `group` is 0, all skins of the group
};
