# cmake --install build/release --prefix FOLDER: the game as players keep it. FOLDER may be carried anywhere afterwards.
set(game lib/thornwake-island)
# Each Debian has another one of these: the game takes its own along, and outlives an upgrade.
install(TARGETS thornwake RUNTIME_DEPENDENCIES PRE_INCLUDE_REGEXES "lib(fmt|protobuf)" PRE_EXCLUDE_REGEXES . DESTINATION ${game})
set_target_properties(thornwake PROPERTIES INSTALL_RPATH "$ORIGIN" BUILD_WITH_INSTALL_RPATH ON)
install(FILES ${made}/files.txt DESTINATION ${game}/assets)
foreach(place ${shared}/pictures ${shared}/sounds ${shared}/fonts ${CMAKE_SOURCE_DIR}/assets/shaders ${made}/content ${made}/localization)
    install(DIRECTORY ${place} DESTINATION ${game}/assets) # the files themselves: a build only has links to some of these folders
endforeach()
install(CODE "
    set(there \"\$ENV{DESTDIR}\${CMAKE_INSTALL_PREFIX}\")
    file(MAKE_DIRECTORY \"\${there}/bin\")
    file(CREATE_LINK ../${game}/thornwake \"\${there}/bin/thornwake-island\" SYMBOLIC)
    get_filename_component(home \"\${CMAKE_INSTALL_PREFIX}\" ABSOLUTE) # the desktop knows no other
    string(REPLACE % %% home \"\${home}\") # a single one stands for something that the desktop puts there
    configure_file(\"${CMAKE_SOURCE_DIR}/assets/thornwake-island.desktop\" \"\${there}/share/applications/thornwake-island.desktop\" @ONLY)")
foreach(size 16 32 48 64 128 256)
    install(FILES ${made}/pictures/icon_${size}.png RENAME thornwake-island.png DESTINATION share/icons/hicolor/${size}x${size}/apps)
endforeach()
